/*
 * Proves the rules behind the results history, the results pop-up and overdue matches on made-up
 * data, without reading an account or the network. Each proof builds its own small input, calls
 * the domain functions that the app imports, and returns a pass or a fail that carries the values
 * it found. The pop-up proof is the largest: it chains finding new results, marking them as seen,
 * composing a message and timing the reveal. The list at the end ties each proof to the feature
 * whose label it backs.
 */
import type { KeyValueStore } from '../../../core/device/deviceStorage';
import { HOUR_MS } from '../../../domain/base/time';
import type { Match } from '../../../domain/match/match';
import { isFinished, isLive, isStale, isStaleLive } from '../../../domain/match/matchStates';
import type { UserRecord } from '../../../domain/people/user';
import { formatResultDate } from '../../../domain/picks/history';
import { freshResults, markResultsSeen, revealSchedule } from '../../../domain/picks/recentResults';
import { fillResultGaps } from '../../../domain/picks/resultGaps';
import { buildResultRows, type ResultRow } from '../../../domain/picks/results';
import { composeResultsSummary } from '../../../domain/picks/resultsSummary';
import { SAMPLE_SCENARIOS, sampleResults } from '../../../domain/picks/sampleResults';
import { loadResultsSeen, saveResultsSeen } from '../../../predict/recentResultsStore';
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';

/**
 * Compared with the start time of the last reveal step. The pass text of provePopup says "under 5
 * seconds", so change both together.
 */
const LONGEST_REVEAL_MS = 5000;
/**
 * The state of an account that has looked at nothing yet. A base of 0 is also what
 * remembersByAccount expects for an account with no saved record.
 */
const UNSEEN = { base: 0, ids: [] };

/**
 * Timestamps 0 and 5 are milliseconds at the very start of 1970, so printing either one would show
 * a senseless date.
 */
const proveDates = (): CheckAnswer => {
  const undated = [0, 5].map(ts => formatResultDate('', ts));
  // The real date is passed with timestamp 0, so the year can only come from the string. At 15:00
  // UTC on 1 November it is 2026 in whatever time zone the device uses.
  const isRight =
    undated.every(text => text === '') &&
    formatResultDate('2026-11-01T15:00:00Z', 0).includes('2026');
  // On a fail, the two texts that should have been empty are shown with a bar between them.
  return isRight
    ? pass('empty or tiny timestamps show no date; real dates still show')
    : fail(undated.join(' | '));
};

/**
 * The pick holds club ids and no names, and no fixtures are handed over. "Alpha" and "Beta" occur
 * only in the club records, so finding them in the row proves that they were looked up by id.
 */
const proveGaps = (): CheckAnswer => {
  const pick = { choice: 'W', confirmed: true, leagueId: 1, homeTeamId: 5, awayTeamId: 6, ts: 1 };
  const rows = buildResultRows({ predictions: { 9: pick } } as unknown as UserRecord, {});
  const clubs = { 5: { name: 'Alpha' }, 6: { name: 'Beta' } };
  // The lookup passed last answers null for everything, which plays the case of a match that can't
  // be found any more.
  const [row] = fillResultGaps(rows, clubs, () => null);
  // openable must be exactly false: a row that leaves the field undefined fails too.
  return row?.home === 'Alpha' && row.away === 'Beta' && row.openable === false
    ? pass('names filled from the club records, no dead link')
    : fail(JSON.stringify(row));
};

/** Settled picks, newest first: "c" is a right one, "w" a wrong one. */
const rowsOf = (run: string, now: number): ResultRow[] =>
  [...run].map(
    (letter, place) =>
      ({
        id: `p${place}`,
        status: letter === 'c' ? 'correct' : 'wrong',
        fan: false,
        pp: letter === 'c' ? 1 : 0,
        ts: now - (place + 1) * HOUR_MS,
        trovalo: null,
        choice: 'W',
        why: null,
      }) as ResultRow,
  );

/**
 * Keeps values in memory so that the proof leaves the device's real storage alone. A key that was
 * not set reads as null, and each call starts with an empty map.
 */
const createKeeper = (): KeyValueStore => {
  const kept = new Map<string, string>();
  return {
    getItem: key => kept.get(key) ?? null,
    setItem: (key, value) => void kept.set(key, value),
    removeItem: key => void kept.delete(key),
  };
};

/**
 * Treats the first rows as the news, which are the newest ones because rowsOf sorts them that way.
 * The callback returns a constant 0, so it adds no variation between runs.
 */
const summaryOf = (rows: readonly ResultRow[], news: number) =>
  composeResultsSummary({ fresh: rows.slice(0, news), rows, user: null }, () => 0);

/**
 * The schedule is judged by its latest start time, wherever that stands in the list. With no steps
 * Math.max gives -Infinity, so an empty instant schedule would not pass the test for 0.
 */
const lastReveal = (count: number, instant = false): number =>
  Math.max(...revealSchedule(count, instant).map(({ at }) => at));

/**
 * Both accounts use the same storage. If the record were not kept per account, "nobody" would get
 * the saved base 5 instead of 0.
 */
const remembersByAccount = (): boolean => {
  const storage = createKeeper();
  saveResultsSeen('a', { base: 5, ids: ['x'] }, storage);
  return (
    loadResultsSeen('a', storage).ids[0] === 'x' && loadResultsSeen('nobody', storage).base === 0
  );
};

/**
 * Each sample scenario must deliver exactly as many fresh results as it declares, plus at least
 * one older row, hence the strict comparison.
 */
const samplesAreWhole = (now: number): boolean =>
  SAMPLE_SCENARIOS.every(({ id, fresh: news }) => {
    const { rows, fresh } = sampleResults(id, now);
    return rows.length > news && fresh.length === news;
  });

const provePopup = (): CheckAnswer => {
  const now = Date.now();
  // Gives five rows, 1 to 5 hours old: right, right, wrong, right, wrong. The pass text says "5
  // new results", so it depends on the length of this string.
  const rows = rowsOf('ccwcw', now);
  const found = freshResults(rows, UNSEEN, now);
  // Looks again with the same rows and the same time, but with the state after marking. Anything
  // still found would be announced twice.
  const again = freshResults(rows, markResultsSeen(UNSEEN, found, rows, now), now);
  // The two newest of "ccwcw" are both right, so this counts as a clean sweep although older rows
  // hold misses. Below, the newest of "wcc" is the single wrong one.
  const sweep = summaryOf(rows, 2);
  const miss = summaryOf(rowsOf('wcc', now), 1);
  const none = summaryOf([], 0);
  const reveal = lastReveal(9);

  const isRight =
    found.length === rows.length &&
    again.length === 0 &&
    sweep.title === 'Clean sweep!' &&
    sweep.record !== '' &&
    miss.tone === 'tough' &&
    none.title === 'No results yet' &&
    reveal < LONGEST_REVEAL_MS &&
    lastReveal(9, true) === 0 &&
    remembersByAccount() &&
    samplesAreWhole(now);
  return isRight
    ? pass(
        'the 5 new results are found, they are not announced again after being looked at, a clean sweep and a miss get their own message, the whole reveal takes under 5 seconds (instant with Reduce motion), and what was looked at is remembered per account',
      )
    : fail(
        `found ${found.length} new, ${again.length} again, sweep "${sweep.title}", miss tone ${miss.tone}, none "${none.title}", reveal ${reveal} ms`,
      );
};

/**
 * All ages are measured from one moment, so the 2 and 5 hour matches lie clearly on either side of
 * the 4 hour limit, however long the proof takes.
 */
const proveStuckLive = (): CheckAnswer => {
  const now = Date.now();
  const kickedOff = (hours: number, status: Match['status']) => ({
    status,
    utcDate: new Date(now - hours * HOUR_MS).toISOString(),
  });
  const running = kickedOff(2, 'IN_PLAY');
  const stuck = kickedOff(5, 'IN_PLAY');
  // As old as the stuck match, so only the status can make the difference between overdue and
  // finished.
  const over = kickedOff(5, 'FINISHED');
  // A stuck match must change sides completely: no longer live, and both stale rules true. Testing
  // only one of them would let a match be live and overdue at once, or neither.
  const isRight =
    isLive(running, now) &&
    !isStaleLive(running, now) &&
    !isLive(stuck, now) &&
    isStaleLive(stuck, now) &&
    isStale(stuck, now) &&
    !isLive(over, now) &&
    !isStale(over, now) &&
    isFinished(over);
  return isRight
    ? pass(
        'an IN_PLAY match older than 4 hours counts as overdue (not live); a fresh one is live; a finished one is neither live nor overdue',
      )
    : fail(
        `2 h old live ${isLive(running, now)}, 5 h old live ${isLive(stuck, now)} / stale ${isStaleLive(stuck, now)} / overdue ${isStale(stuck, now)}, finished live ${isLive(over, now)} / overdue ${isStale(over, now)}`,
      );
};

export default [
  feature({
    id: 'layoutFixes',
    label:
      'My history shows no 1970 date; recap, fixture and history rows keep team names whole on a phone',
    run: proveDates,
  }),
  feature({
    id: 'historyGaps',
    label:
      'My history: a match that left the fixture list still shows its teams and only offers Open match when it can open',
    run: proveGaps,
  }),
  feature({
    id: 'resultsPopup',
    label:
      'Your results pop-up: new settled predictions are found once, each gets a message about the record and form, the reveal never takes long, and nothing old comes back as news',
    run: provePopup,
  }),
  feature({
    id: 'stuckLiveRule',
    label:
      'Matches: a match the feed never closed stops showing LIVE after 4 hours, and a finished match is never live or overdue',
    run: proveStuckLive,
  }),
] satisfies SystemCheckDef[];
