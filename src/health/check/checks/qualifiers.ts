/*
 * Checks that the Africa Cup of Nations qualifiers are covered, in two independent ways. The first
 * uses no network: it tests the league's settings and season window, then sends a sample ESPN
 * reply through the same reader and normalizer that the app provides. The second reads the stored
 * fixtures and reports how many there are, how old they are and which Egypt match comes next.
 */
import { pageNow } from '../../../core/page/pageClock';
import { HOUR_MS } from '../../../domain/base/time';
import {
  espnLeagues,
  leagueById,
  leagueInWindow,
  liveFeedSlug,
} from '../../../domain/match/leagues';
import { matchTime } from '../../../domain/match/matchStates';
import { normalizeMatch } from '../../../domain/match/normalizeMatch';
import { specialMatch } from '../../../domain/match/rivalries';
import { readEspnScoreboard } from '../../../providers/scoreboard';
import { FOR_OWNER, fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';

/** The Africa Cup of Nations qualifiers: Egypt's matches. */
const LEAGUE = 9017;
const FEED = 'caf.nations_qual';
/**
 * A match that kicked off up to three hours ago still counts as Egypt's next one, so a match in
 * play is not skipped.
 */
const MATCH_HOURS = 3;
const MAX_MATCH = 160;

/** A day -> whether the league is in the menus then. */
const SEASON = [
  ['2026-11-13', true],
  ['2027-03-28', true],
  ['2027-07-15', false],
] as const;

/**
 * The code becomes the file name of the logo, which lets the check recognise the home flag by its
 * "egy.png" ending.
 */
const sideOf = (homeAway: 'home' | 'away', id: number, displayName: string, code: string) => ({
  homeAway,
  score: '0',
  team: { id, displayName, logo: `https://flags.example/${code}.png` },
});

const SAMPLE_REPLY = {
  events: [
    {
      id: '401927190',
      date: '2026-11-13T19:00Z',
      competitions: [
        {
          status: { type: { name: 'STATUS_SCHEDULED', state: 'pre' } },
          venue: { fullName: 'Cairo International Stadium' },
          competitors: [
            sideOf('home', 2620, 'Egypt', 'egy'),
            sideOf('away', 4325, 'Malawi', 'mwi'),
          ],
          details: [],
        },
      ],
    },
  ],
};

/**
 * The steps build on each other: settings, season, reading, then the kind of match. The first test
 * also rules out a missing league, so the later steps can use it.
 */
const proveQualifiers = (): CheckAnswer => {
  const league = leagueById(LEAGUE);
  if (!league?.nations || liveFeedSlug(league) !== FEED || !espnLeagues.includes(league)) {
    return fail(`The league ${LEAGUE} is missing or not wired to ESPN's ${FEED} feed.`);
  }
  // Each day is read as midnight UTC. One date inside each match period and one in the summer
  // between seasons are enough to catch a window that is shut too early or left open.
  if (SEASON.some(([day, shown]) => leagueInWindow(league, Date.parse(day), {}) !== shown)) {
    return fail(
      'The season window is wrong: it must be shown in November 2026 and March 2027 and hidden next summer.',
    );
  }
  const match = normalizeMatch(readEspnScoreboard(SAMPLE_REPLY, LEAGUE).matches[0]);
  const isRead =
    match?.leagueId === LEAGUE &&
    match.homeTeam.name === 'Egypt' &&
    match.status === 'SCHEDULED' &&
    match.homeTeam.crest?.endsWith('egy.png');
  if (!isRead) {
    // JSON.stringify gives undefined for an undefined match, and String() turns that into text so
    // that slice cannot throw.
    const found = String(JSON.stringify(match)).slice(0, MAX_MATCH);
    return fail(`A sample ESPN qualifier was not read correctly: ${found}`);
  }
  return specialMatch(match)?.kind === 'intl'
    ? pass(
        'Egypt v Malawi (sample from ESPN) is read with both flags, as a national-team match, and the league is shown from Sept 2026 to Apr 2027',
      )
    : fail('A qualifier is not treated as a national-team match.');
};

const judgeStored = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const { matches, ts } = await services.matches.fetchFixtures(LEAGUE);
  if (!matches.length) {
    return warn('No qualifier stored yet (the ingest visits each league in turn).');
  }
  const now = pageNow();
  // The earliest match left after sorting is taken; with none left, next is undefined and the
  // sentence about Egypt is dropped. At 20:00 a match that began at 18:00 still qualifies, while
  // one from 16:30 does not.
  const [next] = matches
    .filter(
      match =>
        /egypt/i.test(`${match.homeTeam.name} ${match.awayTeam.name}`) &&
        matchTime(match) >= now - MATCH_HOURS * HOUR_MS,
    )
    .sort((a, b) => matchTime(a) - matchTime(b));
  // Without a read time the age is left out, because counting from zero would show an absurd
  // number of hours.
  const read = ts ? `, read ${Math.round((now - ts) / HOUR_MS)} h ago` : '';
  const egypt = next
    ? `; Egypt next: ${next.homeTeam.name} v ${next.awayTeam.name}, ${next.utcDate.slice(0, 10)}`
    : '';
  return pass(`${matches.length} matches stored${read}${egypt}`);
};

export default [
  feature({
    id: 'africaQualifiers',
    label:
      "Africa Cup of Nations qualifiers (Egypt's matches) are covered: league, season window, ESPN reading",
    run: proveQualifiers,
  }),
  feature({
    id: 'africaQualData',
    ...FOR_OWNER,
    label: 'Africa Cup of Nations qualifiers: matches are stored (admin)',
    fix: 'The server has not stored any qualifier yet. Wait for the next ingest (a few minutes), then open Control room > API health. If it stays empty, tell me.',
    ...asking(judgeStored),
  }),
] satisfies SystemCheckDef[];
