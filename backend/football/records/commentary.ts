import { fnv1a } from '../../../src/domain/base/seededRandom';
import type { PlayKind } from '../draft';
import { CHECK_MS, halfTimeOf, type Play, type Script, secondHalfOf } from '../script';
import { ANNULLED_TEXTS, PLAY_TEXTS } from './commentary.data';
import { NAME_DELAY_MS } from './events';

export interface CommentaryLine {
  min: string;
  text: string;
  team?: string;
}

const minuteOf = ({ min, extra }: Pick<Play, 'min' | 'extra'>): string =>
  extra ? `${min}'+${extra}'` : `${min}'`;

const tell = (text: string, play: Play, team: string): CommentaryLine => ({
  min: minuteOf(play),
  text: text
    .replaceAll('{who}', play.who.name)
    .replaceAll('{team}', team)
    .replace('{other}', play.other?.name ?? '')
    .replace('{assist}', play.other ? ` Assisted by ${play.other.name}.` : ''),
  team,
});

/** Deals out the wordings for each kind of play: none comes again before all have been used. */
const createWording = (script: Script) => {
  const order = fnv1a(script.plays.map(({ who }) => who.id).join());
  const heard = new Map<PlayKind, number>();
  return (kind: PlayKind): string => {
    const texts = PLAY_TEXTS[kind];
    const count = heard.get(kind) ?? 0;
    heard.set(kind, count + 1);
    return texts[(order + count) % texts.length]!;
  };
};

/** The story of a match so far, in order of time. Goals and cards wait for their names. */
export const commentaryOf = (
  script: Script,
  played: number,
  names: { home: string; away: string },
): CommentaryLine[] => {
  if (played < 0) return [];
  const phases: readonly [at: number, CommentaryLine][] = [
    [0, { min: "1'", text: 'First half begins.' }],
    [halfTimeOf(script), { min: `45'+${script.added[0]}'`, text: 'First half ends.' }],
    [secondHalfOf(script), { min: "46'", text: 'Second half begins.' }],
    [script.length, { min: `90'+${script.added[1]}'`, text: 'Match ends.' }],
  ];
  const wordingOf = createWording(script);
  const plays = script.plays.flatMap((play): [number, CommentaryLine][] => {
    const team = names[play.side];
    const line = tell(wordingOf(play.kind), play, team);
    if (play.kind !== 'annulled') return [[play.at + NAME_DELAY_MS, line]];
    const end = ANNULLED_TEXTS[play.who.id % ANNULLED_TEXTS.length]!;
    return [
      [play.at + NAME_DELAY_MS, line],
      [play.at + CHECK_MS, tell(end, { ...play, min: play.min + 1 }, team)],
    ];
  });
  return [...phases, ...plays]
    .filter(([at]) => at <= played)
    .sort(([a], [b]) => a - b)
    .map(([, line]) => line);
};
