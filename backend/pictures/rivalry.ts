import type { Club } from '../football/clubs';
import { lighter, mix, NIGHT, vividOf } from '../football/colors';
import type { Score } from '../football/script';
import { placeCrest } from './crest';
import { lettering } from './letters';

interface Moment {
  /** From 0 to 1, it moves the light. */
  phase?: number;
  /** Stands below the crests. */
  score?: Score;
}

const drawScore = ({ home, away }: Score, left: string, right: string): string => {
  const goals = (count: number, x: number): string =>
    lettering(String(count), { x, y: 312, height: 74, color: '#fff', maxWidth: 78 });
  return `<path d="M206 262H434L416 362H188Z" fill="${NIGHT}" fill-opacity=".88"/><path d="M206 262H320L302 362H188Z" fill="${left}" fill-opacity=".3"/><path d="M320 262H434L416 362H302Z" fill="${right}" fill-opacity=".3"/>${goals(home, 254)}${goals(away, 370)}<path d="M302 312H322" stroke="#fff" stroke-width="9"/>`;
};

/** Two clubs face each other, with lightning between them. */
export const drawRivalry = (home: Club, away: Club, { phase = 0, score }: Moment = {}): string => {
  const [left, right] = [vividOf(home.colors), vividOf(away.colors)];
  const sway = Math.sin(phase * 2 * Math.PI);
  const flash = 0.55 + 0.45 * Math.sin(phase * 6 * Math.PI);
  const streaks = [0, 1, 2, 3, 4]
    .map(n => {
      const x = ((phase + n / 5) % 1) * 900 - 130;
      return `<path d="M${x} 0H${x + 26}L${x - 90} 384H${x - 116}Z" fill="#fff" opacity=".07"/>`;
    })
    .join('');
  const bolt = `M${344 + sway * 5} -10L${318 - sway * 8} 120L${348 + sway * 6} 132L${306 - sway * 5} 262L${336 + sway * 8} 272L${296 - sway * 4} 394`;
  const crestY = score ? 42 : 92;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 640 384"><defs><radialGradient id="l" cx=".25" cy=".5" r=".75"><stop offset="0" stop-color="${left}"/><stop offset="1" stop-color="${mix(NIGHT, left, 0.25)}"/></radialGradient><radialGradient id="r" cx=".75" cy=".5" r=".75"><stop offset="0" stop-color="${right}"/><stop offset="1" stop-color="${mix(NIGHT, right, 0.25)}"/></radialGradient></defs><path d="M0 0H347L299 384H0Z" fill="url(#l)"/><path d="M344 0H640V384H296Z" fill="url(#r)"/>${streaks}${placeCrest(home, 'home', { x: 62 + sway * 3, y: crestY, height: 200 })}${placeCrest(away, 'away', { x: 402 - sway * 3, y: crestY, height: 200 })}<g fill="none" stroke-linejoin="round"><path d="${bolt}" stroke="${lighter(left, 0.5)}" stroke-opacity="${(0.35 * flash).toFixed(2)}" stroke-width="26"/><path d="${bolt}" stroke="#fff" stroke-opacity="${(0.5 + 0.5 * flash).toFixed(2)}" stroke-width="6"/></g>${score ? drawScore(score, left, right) : ''}</svg>`;
};
