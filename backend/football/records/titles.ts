import { WEEK_MS } from '../../../src/domain/base/time';
import { FULL_LEAGUES } from '../calendar/leagues';
import { finalOrder } from '../calendar/ranking';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { isOver } from '../state';

/** A table in which a side has come first, or a final that it has won. */
interface Title {
  leagueId: number;
  winner: number;
  /** The match that decided it, or the last one of its league. */
  last: Fixture;
}

/** How long everybody talks about it. */
const TALKED_OF_MS = 2 * WEEK_MS;

/** The winner of a match that has to have one. */
export const winnerOf = (football: Football, fixture: Fixture): number => {
  const { home, away } = football.result(fixture).fullTime;
  return home + (fixture.lead ?? 0) > away ? fixture.home : fixture.away;
};

/** What was won in the last two weeks. */
export const titlesAt = (
  football: Football,
  fixtures: readonly Fixture[],
  now: number,
): Title[] => {
  const isNews = ({ kickOff }: Fixture): boolean => kickOff <= now && kickOff > now - TALKED_OF_MS;
  const finals = fixtures.filter(
    fixture => fixture.stage === 'FINAL' && isNews(fixture) && isOver(football, fixture, now),
  );
  const tables = FULL_LEAGUES.flatMap((leagueId): Title[] => {
    const latest = fixtures.findLast(fixture => fixture.leagueId === leagueId && isNews(fixture));
    if (!latest) return [];
    const season = fixtures.filter(
      fixture => fixture.leagueId === leagueId && fixture.season === latest.season,
    );
    const last = season.reduce((late, one) => (one.kickOff > late.kickOff ? one : late));
    if (last.kickOff > now || !season.every(match => isOver(football, match, now))) return [];
    return [{ leagueId, winner: finalOrder(football, season)[0]!, last }];
  });
  return [
    ...tables,
    ...finals.map(last => ({
      leagueId: last.leagueId,
      winner: winnerOf(football, last),
      last,
    })),
  ];
};
