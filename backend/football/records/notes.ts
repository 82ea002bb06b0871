import type { AiNote } from '../../../src/domain/clubs/footballRecords';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { scoreAt } from '../script';
import { headToHeadOf } from './headToHead';
import { isGoal, statisticsOf } from './statistics';

type Note = Omit<AiNote, 'ts'>;

const EVEN = 4;

/** Written the day before a match. */
export const previewOf = (football: Football, fixture: Fixture): Note => {
  const home = football.club(fixture.home);
  const away = football.club(fixture.away);
  const { total, homeWins, awayWins, draws } = headToHeadOf(football, fixture);
  const edge = home.strength - away.strength;
  const outlook =
    Math.abs(edge) <= EVEN
      ? 'Little separates the two, so one good moment may decide it.'
      : `${edge > 0 ? home.short : away.short} come in as favourites.`;
  const forward = (clubId: number): string => football.squad(clubId)[9]!.name;
  return {
    kind: 'preview',
    text: [
      `${home.short} welcome ${away.short}${home.venue ? ` to ${home.venue}` : ''}.`,
      outlook,
      `Of their last ${total} meetings ${home.short} won ${homeWins} and ${away.short} ${awayWins}, with ${draws} draws.`,
      `Watch ${forward(home.id)} and ${forward(away.id)} up front.`,
    ].join(' '),
  };
};

/** Written after the last whistle. */
export const recapOf = (football: Football, fixture: Fixture): Note => {
  const script = football.script(fixture);
  const home = football.club(fixture.home).short;
  const away = football.club(fixture.away).short;
  const score = scoreAt(script.plays, script.length);
  const result =
    score.home === score.away
      ? `${home} and ${away} shared the points, ${score.home}–${score.away}.`
      : score.home > score.away
        ? `${home} beat ${away} ${score.home}–${score.away}.`
        : `${away} won ${score.away}–${score.home} away at ${home}.`;
  const goals = script.plays.filter(isGoal);
  const last = goals.at(-1);
  const story = last
    ? `${goals[0]!.who.name} opened the scoring after ${goals[0]!.min} minutes${
        goals.length > 1 ? `, and ${last.who.name} had the last word in minute ${last.min}` : ''
      }.`
    : 'Both keepers kept a clean sheet.';
  const shots = statisticsOf(script, script.length).find(({ label }) => label === 'Total shots')!;
  return {
    kind: 'recap',
    text: `${result} ${story} ${home} had ${shots.home} shots, ${away} ${shots.away}.`,
  };
};
