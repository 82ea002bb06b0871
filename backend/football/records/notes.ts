/*
 * Writes two short notes about a fixture, one for before the match and one for after it. The
 * preview weighs the strengths of both clubs and adds their record against each other, while the
 * recap reads the match script for the score, the goals and the shots. Each note is put together
 * from whole sentences and returned without `ts`.
 */
import { counted } from '../../../src/domain/base/counted';
import type { AiNote } from '../../../src/domain/clubs/footballRecords';
import { leagueById } from '../../../src/domain/match/leagues';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { type Play, scoreAt } from '../script';
import { headToHeadOf } from './headToHead';
import { isGoal, statisticsOf } from './statistics';

type Note = Omit<AiNote, 'ts'>;

/**
 * Largest gap in strength that still counts as even: 4 either way is level, 5 makes the stronger
 * club favourite.
 */
const EVEN = 4;
/**
 * Index into the squad list, so the tenth player; the lookup below relies on a squad being that
 * long.
 */
const STRIKER = 9;

/** Written the day before a match. */
export const previewOf = (
  football: Football,
  fixtures: readonly Fixture[],
  fixture: Fixture,
  now: number,
): Note => {
  const home = football.club(fixture.home);
  const away = football.club(fixture.away);
  // `ground` holds a club's id, and where it is set the match is at that club's venue.
  const { venue } = football.club(fixture.ground ?? fixture.home);
  const { total, homeWins, awayWins, draws } = headToHeadOf(football, fixtures, fixture, now);
  const edge = home.strength - away.strength;
  const outlook =
    Math.abs(edge) <= EVEN
      ? 'Little separates the two, so one good moment may decide it.'
      : `${edge > 0 ? home.short : away.short} come in as favourites.`;
  const striker = (clubId: number): string => football.squad(clubId)[STRIKER]!.name;
  return {
    kind: 'preview',
    text: [
      fixture.ground
        ? `${home.short} and ${away.short} meet at ${venue}.`
        : `${home.short} welcome ${away.short}${venue ? ` to ${venue}` : ''}.`,
      outlook,
      `Of their last ${total} meetings ${home.short} won ${homeWins} and ${away.short} ${awayWins}, with ${counted(draws, 'draw')}.`,
      `Watch ${striker(home.id)} and ${striker(away.id)} up front.`,
    ].join(' '),
  };
};

const opening = ({ kind, who, min }: Play): string =>
  kind === 'og'
    ? `An own goal by ${who.name} opened the scoring after ${counted(min, 'minute')}`
    : `${who.name} opened the scoring after ${counted(min, 'minute')}`;

const ending = (first: Play, { kind, who, min }: Play): string => {
  const isSame = first.who === who;
  if (kind === 'og') {
    return `and an own goal ${isSame ? 'of his' : `by ${who.name}`} was the last, after ${counted(min, 'minute')}`;
  }
  if (!isSame) return `and ${who.name} had the last word after ${counted(min, 'minute')}`;
  // "Too" is left out when his earlier goal was an own goal, since that one went to the other
  // side.
  return `and he had the last word${first.kind === 'og' ? '' : ', too,'} after ${counted(min, 'minute')}`;
};

/** Written after the last whistle. */
export const recapOf = (football: Football, fixture: Fixture): Note => {
  const script = football.script(fixture);
  const home = football.club(fixture.home).short;
  const away = football.club(fixture.away).short;
  const score = scoreAt(script.plays, script.length);
  const won = fixture.stage === 'FINAL' ? ` and won the ${leagueById(fixture.leagueId)?.name}` : '';
  // The winner's goals come first, so a 1–2 is told as 2–1.
  const result =
    score.home === score.away
      ? `${home} and ${away} ${fixture.round ? 'shared the points' : 'drew'}, ${score.home}–${score.away}.`
      : score.home > score.away
        ? `${home} beat ${away} ${score.home}–${score.away}${won}.`
        : fixture.ground
          ? `${away} beat ${home} ${score.away}–${score.home}${won}.`
          : `${away} won ${score.away}–${score.home} away at ${home}${won}.`;
  // Plays are in order of time, so these are the first and last goals, and those between go
  // unmentioned. After a single goal `last` is undefined and only the opening is told.
  const [first, ...others] = script.plays.filter(isGoal);
  const last = others.at(-1);
  const story = first
    ? `${[opening(first), ...(last ? [ending(first, last)] : [])].join(', ')}.`
    : 'Both keepers kept a clean sheet.';
  // Found by its label, so renaming that row in the statistics would make the reads below throw.
  const shots = statisticsOf(script, script.length).find(({ label }) => label === 'Total shots')!;
  return {
    kind: 'recap',
    text: `${result} ${story} ${home} had ${counted(Number(shots.home), 'shot')}, ${away} ${shots.away}.`,
  };
};
