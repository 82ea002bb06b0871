import { WEEK_MS } from '../../src/domain/base/time';
import type { Club } from './clubs';
import type { Football } from './football';
import { between, pick, type Random, randomFor } from './random';
import { type Footballer, MATCH_SQUAD } from './squads';

export interface Injury {
  player: Footballer;
  /** Such as "Knee injury - expected back 12 Jan". */
  note: string;
}

const FIRST_ELEVEN = 11;
/** How often one of the first eleven carries a knock, which does not keep him from playing. */
const KNOCK_CHANCE = 0.45;

const INJURIES = ['Knee', 'Hamstring', 'Ankle', 'Groin', 'Calf', 'Shoulder', 'Thigh'];
const KNOCKS = ['Knock', 'Illness', 'Tight hamstring', 'Bruised foot'];

const DAY = new Intl.DateTimeFormat('en-GB', { day: 'numeric', month: 'short', timeZone: 'UTC' });

const absence = (random: Random, week: number): string => {
  const weeks = between(random, 0, 6);
  const back = weeks
    ? `expected back ${DAY.format((week + 1 + weeks) * WEEK_MS)}`
    : 'unknown return date';
  return `${pick(random, INJURIES)} injury - ${back}`;
};

/** Who is hurt this week. Only players who are in no line-up miss matches. */
export const injuriesOf = (football: Football, club: Club, now: number): Injury[] => {
  const week = Math.floor(now / WEEK_MS);
  const random = randomFor(football.seed, 'injuries', club.id, week);
  const squad = football.squad(club.id);
  const injuries = [
    { player: pick(random, squad.slice(MATCH_SQUAD)), note: absence(random, week) },
  ];
  if (random() < KNOCK_CHANCE) {
    const player = pick(random, squad.slice(1, FIRST_ELEVEN));
    injuries.push({ player, note: `${pick(random, KNOCKS)} - 75% chance of playing` });
  }
  return injuries;
};
