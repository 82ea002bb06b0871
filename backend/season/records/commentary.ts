import { fnv1a } from '../../../src/domain/seededRandom';
import type { PlayKind } from '../draft';
import { halfTimeOf, type Play, type Script, secondHalfOf } from '../script';
import { NAME_DELAY_MS } from './events';

export interface CommentaryLine {
  min: string;
  text: string;
  team?: string;
}

/** {who} and {other} are players, {team} is the player's side. Which of the texts is said follows from the play. */
const TEXTS: Readonly<Record<PlayKind, readonly string[]>> = {
  goal: [
    'Goal! {who} ({team}) finishes low into the corner.{assist}',
    'Goal! {who} ({team}) beats the keeper at the near post.{assist}',
    'Goal! {who} ({team}) heads it in from close range.{assist}',
  ],
  pen: ['Goal! {who} ({team}) converts the penalty with a shot to the bottom left corner.'],
  og: ['Own goal by {who}, {team}.'],
  yellow: [
    '{who} ({team}) is shown the yellow card for a late tackle.',
    '{who} ({team}) is shown the yellow card for pulling an opponent back.',
  ],
  red: ['{who} ({team}) is shown the red card for denying a clear chance.'],
  sub: ['Substitution, {team}. {who} replaces {other}.'],
  save: [
    'Attempt saved. {who} ({team}) tries his luck from the edge of the box.',
    'Attempt saved. {who} ({team}) turns quickly, but the keeper is there.',
    'Attempt saved. {who} ({team}) heads it straight at the keeper.',
  ],
  miss: [
    'Attempt missed. {who} ({team}) sends it high and wide to the right.',
    'Attempt missed. {who} ({team}) is just too high from a difficult angle.',
    'Attempt missed. {who} ({team}) drags it past the far post.',
  ],
  block: [
    'Attempt blocked. {who} ({team}) shoots into a wall of legs.',
    'Attempt blocked. A defender throws himself in front of {who} ({team}).',
  ],
  post: ['{who} ({team}) hits the post from twenty metres!'],
  corner: ['Corner, {team}. {who} walks over to take it.', 'Corner, {team}, won by {who}.'],
  foul: ['Foul by {who} ({team}).', 'Free kick given away by {who} ({team}) in midfield.'],
  offside: ['Offside, {team}. {who} started his run too early.'],
  chat: [
    '{team} keep the ball and look for a gap.',
    'The {team} fans are singing now.',
    '{team} press high and win it back.',
    'A quiet spell. {team} take their time.',
  ],
};

const minuteOf = ({ min, extra }: Pick<Play, 'min' | 'extra'>): string =>
  extra ? `${min}'+${extra}'` : `${min}'`;

const lineOf = (play: Play, team: string): CommentaryLine => {
  const texts = TEXTS[play.kind];
  const text = texts[fnv1a(`${play.at}${play.who.name}`) % texts.length]!;
  return {
    min: minuteOf(play),
    text: text
      .replaceAll('{who}', play.who.name)
      .replaceAll('{team}', team)
      .replace('{other}', play.other?.name ?? '')
      .replace('{assist}', play.other ? ` Assisted by ${play.other.name}.` : ''),
    team,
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
  const plays = script.plays.map((play): [number, CommentaryLine] => [
    play.at + NAME_DELAY_MS,
    lineOf(play, names[play.side]),
  ]);
  return [...phases, ...plays]
    .filter(([at]) => at <= played)
    .sort(([a], [b]) => a - b)
    .map(([, line]) => line);
};
