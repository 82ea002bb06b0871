/*
 * Plays a season through the real path of building, locking and settling picks, then checks that
 * three views of it agree: the board, the user's total and the explanation of each row. playSeason
 * produces the users, and the test compares their numbers player by player. The random source is
 * seeded, so the ranking and the set of labels can be stated exactly.
 */
import { expect, test } from 'vitest';
import { seededRandom } from '../base/seededRandom';
import type { Choice, Match, TeamRef } from '../match/match';
import { canPredict, fullTimeScore, matchTime, scoreOutcome } from '../match/matchStates';
import { newUserRecord } from '../people/accounts';
import type { UserRecord } from '../people/user';
import { applyUserPatch } from '../people/userPatch';
import { buildPrediction } from './buildPrediction';
import { roundPoints, totalPoints } from './points';
import { rankUsers } from './rankUsers';
import { buildResultRows } from './results';
import { settlePredictions } from './settling';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const START = Date.parse('2026-08-15T14:00:00Z');

// League -> its teams: one of weight 2 with derbies, one of weight 1.
const TEAMS: Record<number, string[]> = {
  2021: ['Arsenal', 'Tottenham', 'Chelsea', 'Liverpool', 'Everton', 'Leeds'],
  9003: ['Al Hilal', 'Al Nassr', 'Al Ittihad', 'Al Shabab'],
};

/**
 * Place 0 of league 9003 gets id 90030, which is the team given to the fan below.
 */
const teamOf = (leagueId: number, place: number): TeamRef => ({
  id: leagueId * 10 + place,
  name: TEAMS[leagueId]![place]!,
});

/** Everybody against everybody, home and away, one match a day. */
const fixtures: Match[] = Object.entries(TEAMS)
  .flatMap(([league, teams]) =>
    teams.flatMap((_, home) => teams.map((_, away) => ({ leagueId: Number(league), home, away }))),
  )
  .filter(({ home, away }) => home !== away)
  .map(({ leagueId, home, away }, day) => ({
    id: 500_000 + day,
    leagueId,
    utcDate: new Date(START + day * DAY_MS).toISOString(),
    status: 'TIMED',
    homeTeam: teamOf(leagueId, home),
    awayTeam: teamOf(leagueId, away),
  }));

/** How often each player knows the result; the others are guesses. */
const PLAYERS: Record<string, number> = { sage: 0.9, fan: 0.9, even: 0.5, guesser: 0 };

const playSeason = (): Record<string, UserRecord> => {
  // One generator feeds goals, guesses and skill rolls, so an added or removed draw shifts every
  // later one and may change the expected order.
  const random = seededRandom(7);
  const users = Object.fromEntries(
    Object.keys(PLAYERS).map(name => [name, newUserRecord(name, `${name}@mail.test`, null, START)]),
  );
  // The fan is as skilled as the sage, but having a team in league 9003 keeps picks there off the
  // record.
  users.fan!.myTeams = { 9003: [90030] };
  users.guesser!.bonusPP = 1.5;

  for (const match of fixtures) {
    // Each side scores 0 to 3 goals.
    const goals = () => Math.floor(random() * 4);
    const over: Match = {
      ...match,
      status: 'FINISHED',
      score: { fullTime: { home: goals(), away: goals() } },
    };
    const truth = scoreOutcome(fullTimeScore(over)!);
    const beforeKickOff = matchTime(match) - HOUR_MS;
    for (const [name, skill] of Object.entries(PLAYERS)) {
      // Drawn even when the player turns out to know the result, so each player uses two draws per
      // match. With a skill of 0 the roll is never below it, and the guess stands.
      const guess = (['W', 'D', 'L'] as Choice[])[Math.floor(random() * 3)]!;
      const choice = random() < skill ? truth : guess;
      expect(canPredict(match, users[name]!.predictions?.[match.id], beforeKickOff)).toBe(true);
      const pick = buildPrediction(users[name], match, choice, beforeKickOff);
      const locked = applyUserPatch(users[name]!, { [`predictions/${match.id}`]: pick });
      const results = settlePredictions(locked, { [match.id]: over });
      // Settling returns the changed fields by match; they become paths such as
      // "predictions/500000/score", the form the patch for the pick already uses.
      const fields = Object.entries(results[match.id]!).map(([field, value]) => [
        `predictions/${match.id}/${field}`,
        value,
      ]);
      // Written back before the next match, so that later picks build on the results so far; the
      // streak labels expected below depend on it.
      users[name] = applyUserPatch(locked, Object.fromEntries(fields));
    }
  }
  return users;
};

test('a whole season: what is explained of every pick adds up to the points on the board', () => {
  const users = playSeason();
  const board = rankUsers(users);
  expect(board.map(({ name }) => name)).toEqual(['sage', 'fan', 'even', 'guesser']);

  const said = new Set<string>();
  for (const { name, pts, right, wrong } of board) {
    const user = users[name]!;
    // No matches are passed, so the rows rest entirely on what was stored with the picks.
    const rows = buildResultRows(user);
    let explained = 0;
    for (const { why, pp } of rows) {
      // Rows without points to explain carry no breakdown and add nothing to the sum.
      if (!why) continue;
      const lines = why.lines.reduce((sum, line) => sum + line.pts, 0);
      // Stored points have one decimal, so a line's factor is exact only to that.
      expect(Math.abs(lines * (why.mult?.factor ?? 1) - pp)).toBeLessThan(0.06);
      explained += why.total;
      for (const { label } of [...why.lines, ...(why.mult ? [why.mult] : [])]) said.add(label);
    }
    // The bonus belongs to no single pick, so it is added to the explained sum before comparing.
    expect(roundPoints(explained + Number(user.bonusPP))).toBe(pts);
    expect(totalPoints(user)).toEqual({ pts, correct: right });
    // Six teams give 30 matches and four give 12, together 42; the fan's record lacks the 12 of
    // league 9003.
    expect(right + wrong).toBe(name === 'fan' ? 30 : fixtures.length);
  }
  // Seeing both streak labels, the away win and the derby shows that the season really reached
  // those cases.
  expect([...said].sort()).toEqual([
    '10+ streak',
    '5+ streak',
    'Away win called',
    'Correct result',
    'Derby / classic bonus',
  ]);
});
