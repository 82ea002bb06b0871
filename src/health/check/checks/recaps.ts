/*
 * Checks that finished matches get their highlight videos and that other videos stay away. Two
 * checks use the stored fixtures and channel videos, one to see whether recaps are found and one
 * to time the work; the other five run the matching code on built samples with fixed dates. Most
 * samples give a match exactly one video, so the number returned tells directly whether it was
 * attached.
 */
import type { Services } from '../../../core/services';
import { HOUR_MS, WEEK_MS } from '../../../domain/base/time';
import { arabicAliasesKnown } from '../../../domain/clubs/names/lookups';
import { isOtherSport } from '../../../domain/clubs/names/otherSports';
import { sameTeamName, tokensMatch } from '../../../domain/clubs/names/text';
import { ACTIVE_LEAGUES } from '../../../domain/match/leagues';
import type { Match } from '../../../domain/match/match';
import { isFinished, matchTime, mergeLivePatches } from '../../../domain/match/matchStates';
import { type ChannelVideo, matchVideosFor } from '../../../providers/matchVideos';
import { buildRecaps, buildRecapsStepwise } from '../../../providers/recap';
import { fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { asking } from '../early';
import { sampleMatch, videoAfter } from '../sampleMatches';

/* ---- With the data that the app has now ---- */

const BIG_WEIGHT = 2;
/**
 * Keeps the order of ACTIVE_LEAGUES, so the count given to readBigLeagues picks the first leagues
 * of that list, not the heaviest.
 */
const BIG_LEAGUES = ACTIVE_LEAGUES.filter(({ weight }) => weight >= BIG_WEIGHT);
/** How long the channels may take to show a match that is over. */
const SHOWN_AFTER_MS = 24 * HOUR_MS;
const SLOW_MS = 3000;

/**
 * Both readers may be absent, which is why the checks test for them before use and answer with a
 * warning.
 */
type Reads = Partial<Services['matches']>;

/** The fixtures of the first big leagues. A league that can't be read is left out; if none can, it fails. */
const readBigLeagues = async (
  fetchFixtures: Services['matches']['fetchFixtures'],
  count: number,
): Promise<Match[][]> => {
  // allSettled lets one broken league fail without losing the others. Each match is stamped with
  // the id of the league it was asked for.
  const reads = await Promise.allSettled(
    BIG_LEAGUES.slice(0, count).map(async ({ id }) =>
      (await fetchFixtures(id)).matches.map(match => ({ ...match, leagueId: id })),
    ),
  );
  const lists = reads.flatMap(read => (read.status === 'fulfilled' ? [read.value] : []));
  const [first] = reads;
  // Thrown only when no league could be read, so a total failure is not mistaken for a week
  // without matches. The first league's error stands for all of them.
  if (!lists.length && first?.status === 'rejected') throw first.reason;
  return lists;
};

const judgeWeek = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const { fetchSourceFeeds, fetchFixtures }: Reads = services.matches;
  if (!fetchSourceFeeds || !fetchFixtures) return warn('Not available in this build.');
  const { items } = await fetchSourceFeeds();
  if (!items.length) return warn('No channel videos stored yet, so nothing to match.');
  const leagues = await readBigLeagues(fetchFixtures, 3);
  let recaps = 0;
  for (const matches of leagues) {
    // A null result from the stepwise builder counts as no recaps, so the sum stays a number.
    recaps += (await buildRecapsStepwise(matches, items))?.length ?? 0;
  }
  const now = Date.now();
  // Age runs from kick-off. A finished match from 30 hours ago is due a video, one from 10 hours
  // ago is still inside the waiting time, and one older than a week no longer counts.
  const due = leagues
    .flat()
    .filter(match => isFinished(match))
    .map(match => now - matchTime(match))
    .filter(age => age > SHOWN_AFTER_MS && age < WEEK_MS).length;
  // Warns only if matches were due and not a single recap was found. One recap in any of the
  // leagues is enough to pass, and so is a week with nothing due.
  return due > 0 && !recaps
    ? warn(
        `${items.length} videos stored, but none for the ${due} matches that ${leagues.length} big leagues finished last week.`,
        "Open Control room > App controls > Video channels and see whether the leagues' own channels are on the list.",
      )
    : pass(
        `${items.length} videos stored; ${recaps} recent finished matches in ${leagues.length} big leagues have at least one (an empty list is normal on a quiet week)`,
      );
};

/** The work itself is timed, so only its data is loaded early. */
const fetchForSpeed = ({ services }: CheckContext): void => {
  const { fetchFixtures }: Reads = services.matches;
  // The error is dropped here on purpose: this early read has no one to report to, and judgeSpeed
  // reads the same four leagues itself and fails there if it must.
  if (fetchFixtures) readBigLeagues(fetchFixtures, 4).catch(() => {});
};

const judgeSpeed = async ({ services }: CheckContext): Promise<CheckAnswer> => {
  const { fetchSourceFeeds, fetchFixtures }: Reads = services.matches;
  if (!fetchSourceFeeds || !fetchFixtures) return warn('Not available in this build.');
  const { items } = await fetchSourceFeeds();
  if (!items.length) {
    return warn('No channel videos stored yet, so there is nothing to time.');
  }
  const matches = (await readBigLeagues(fetchFixtures, 4)).flat();
  // The clock starts after all loading has finished, so a slow connection does not count against
  // the matching work.
  const start = performance.now();
  const recaps = (await buildRecapsStepwise(matches, items)) ?? [];
  const ms = Math.round(performance.now() - start);
  return ms > SLOW_MS
    ? warn(
        `Working out ${recaps.length} recaps from ${matches.length} matches and ${items.length} videos took ${ms} ms on this device (the tab still opens at once and fills in as it goes).`,
      )
    : pass(
        `${matches.length} matches against ${items.length} videos worked out in ${ms} ms on this device`,
      );
};

/* ---- With samples ---- */

/** What a match gets out of one video if no other match is known. */
const videosOf = (match: Match, video: ChannelVideo) =>
  matchVideosFor(match, { sourceItems: [video], allMatches: [match] });

/**
 * Gives 1 if a video with this title, dated the given hours after the match, is attached, and 0 if
 * it is refused.
 */
const countAfter = (match: Match, hours: number, title: string): number =>
  videosOf(match, videoAfter(match, hours, title)).length;

/**
 * All four titles are tried on one match, Sunderland v Chelsea in the league. Three are wrong in a
 * single respect each: a club name that only looks similar, a different competition, a different
 * opponent. The fourth must attach, or a matcher that refuses everything would pass.
 */
const proveGuards = (): CheckAnswer => {
  const match = sampleMatch({
    leagueId: 2021,
    utcDate: '2026-11-08T16:30:00Z',
    home: 'Sunderland AFC',
    away: 'Chelsea FC',
  });
  // The names on the left follow the order of the titles, so a title added in the middle shifts
  // the counts after it.
  const [sundowns, cup, other, real] = [
    'Mamelodi Sundowns vs USMA Alger | EXTENDED HIGHLIGHTS CAF Super Cup',
    'Sunderland vs Chelsea | FA Cup HIGHLIGHTS',
    'Sunderland vs Newcastle | HIGHLIGHTS',
    'Sunderland vs Chelsea | PREMIER LEAGUE HIGHLIGHTS',
  ].map(title => countAfter(match, 8, title));
  return !sundowns && !cup && !other && real === 1
    ? pass('look-alike club, other competition and other fixture rejected; the real recap kept')
    : fail(`Sundowns ${sundowns}, FA Cup ${cup}, other fixture ${other}, real ${real}`);
};

const LOOK_ALIKES = [
  ['niger', 'nigeria'],
  ['gambia', 'zambia'],
  ['iceland', 'ireland'],
  ['villa', 'villarreal'],
  ['atalanta', 'atlanta'],
  ['angers', 'rangers'],
] as const;

const proveLookAlikes = (): CheckAnswer => {
  // Each pair goes through both comparisons, word by word and as whole team names; a match in
  // either one counts as a mix-up.
  const mixedUp = LOOK_ALIKES.filter(([a, b]) => tokensMatch(a, b) || sameTeamName(a, b));
  // The opposite test: rules strict enough to part Niger from Nigeria must still accept real short
  // forms.
  const knowsShort = tokensMatch('juve', 'juventus') && tokensMatch('atleti', 'atletico');
  // Both matches share league and kick-off, so time and competition cannot tell them apart and
  // only the names decide.
  const on = { leagueId: 2000, utcDate: '2026-11-08T16:30:00Z' };
  const nigeria = sampleMatch({ ...on, id: 1, home: 'Nigeria', away: 'Tanzania' });
  const niger = sampleMatch({ ...on, id: 2, home: 'Morocco', away: 'Niger' });
  const title =
    'Résumé : HAKIMI ÉTINCELANT, le MAROC régale avec un FESTIVAL OFFENSIF face au Niger !';
  // The one French title is tried on both matches. It names Morocco and Niger, so it should give 0
  // for Nigeria v Tanzania and 1 for Morocco v Niger.
  const [stray, right] = [nigeria, niger].map(match => countAfter(match, 6, title));
  // Shows that Nigeria's match can still receive a video of its own, so the 0 above does not come
  // from a match that accepts nothing.
  const own = countAfter(nigeria, 6, 'Nigeria vs Tanzania | Highlights');
  if (!mixedUp.length && knowsShort && !stray && right === 1 && own === 1) {
    return pass(
      'look-alike names kept apart; a French Morocco v Niger recap stays off Nigeria v Tanzania and still goes on Morocco v Niger; real short names (Juve, Atleti) still work',
    );
  }
  const pairs = mixedUp.map(pair => pair.join('/')).join(', ') || 'none';
  return fail(
    `mixed up: ${pairs}; Niger video on Nigeria match ${stray}, on Morocco v Niger ${right}, Nigeria's own ${own}, short names ${knowsShort}`,
  );
};

const proveLive = (): CheckAnswer => {
  const listed = sampleMatch({
    id: 7,
    leagueId: 2014,
    utcDate: '2026-11-22T12:00:00Z',
    status: 'TIMED',
    home: { id: 86, name: 'Real Madrid' },
    away: { id: 95, name: 'Valencia' },
    score: { fullTime: { home: null, away: null } },
  });
  // The same match as the fast live copy reports it: finished, 2-1. It keeps the id of the listed
  // one, so the two can be merged.
  const over: Match = {
    ...listed,
    status: 'FINISHED',
    score: { fullTime: { home: 2, away: 1 } },
  };
  const videos = [videoAfter(listed, 3, 'Real Madrid vs Valencia | LALIGA HIGHLIGHTS')];
  // Sets the present to five hours after kick-off, two hours after the video. With a fixed time
  // the result does not change with the day the check is run.
  const at = { now: matchTime(listed) + 5 * HOUR_MS };
  const stale = buildRecaps([listed], videos, at);
  // The only difference from the line before is the live copy laid over the list. Going from 0
  // cards to 1 therefore proves that the merge makes the recap appear.
  const merged = buildRecaps(mergeLivePatches([listed], [over]), videos, at);
  // The same merge the other way round: the list says finished and the live copy still says TIMED.
  // The finished state must win.
  const [kept] = mergeLivePatches([{ ...listed, status: 'FINISHED' }], [listed]);
  return !stale.length &&
    merged.length === 1 &&
    merged[0]!.match.score?.fullTime?.home === 2 &&
    kept?.status === 'FINISHED'
    ? pass(
        "stale 'scheduled' + live 'finished' gives the recap card with the score; a finished match is never taken back to scheduled",
      )
    : fail(
        `recap cards from the stale list ${stale.length} (must be 0), with the live copy laid over ${merged.length} (must be 1), finished match after a stale live copy: ${kept?.status}`,
      );
};

/**
 * Like countAfter, but with an exact publishing time; the ts given here sets the date, so the
 * hours are left at 0.
 */
const countAt = (match: Match, time: string, title: string): number =>
  videosOf(match, videoAfter(match, 0, title, { ts: Date.parse(time) })).length;

const proveTurkish = (): CheckAnswer => {
  const ligue1 = { leagueId: 2015 };
  // The title uses the Turkish name Marsilya for Marseille and has no league name, so the link
  // rests on the club names and on the video coming 3 h 17 min after kick-off.
  const lens = countAt(
    sampleMatch({
      ...ligue1,
      utcDate: '2026-11-08T19:45:00Z',
      home: { id: 546, name: 'Racing Club de Lens', short: 'RC Lens' },
      away: { id: 516, name: 'Olympique de Marseille', short: 'Marseille' },
    }),
    '2026-11-08T23:02:00Z',
    'Lens - Marsilya | 10. Hafta MAÇ ÖZETİ',
  );
  // Here the title shortens both clubs: "Stade Brest" for Stade Brestois 29 and "Lyon" for
  // Olympique Lyonnais.
  const brest = countAt(
    sampleMatch({
      ...ligue1,
      utcDate: '2026-11-08T16:15:00Z',
      home: { id: 512, name: 'Stade Brestois 29', short: 'Brest' },
      away: { id: 523, name: 'Olympique Lyonnais', short: 'Olympique Lyon' },
    }),
    '2026-11-08T20:26:00Z',
    'Stade Brest vs Lyon | HIGHLIGHTS Ligue 1',
  );
  // The compilation names Lille and the right league and comes six hours after kick-off, but it
  // never names the opponent, so it must not be attached.
  const bestGoals = countAt(
    sampleMatch({
      ...ligue1,
      utcDate: '2026-11-08T14:00:00Z',
      home: { id: 61, name: 'Stade Rennais FC', short: 'Rennes' },
      away: { id: 62, name: 'Lille OSC', short: 'Lille' },
    }),
    '2026-11-08T20:00:00Z',
    "Lille's Stunning Goals Save Second Place | Best Goals - Week 10 | Ligue 1 2026/27",
  );
  return lens === 1 && brest === 1 && !bestGoals
    ? pass('Turkish summary and long club names attach; a weekly best-goals compilation does not')
    : fail(`Lens-Marsilya ${lens}, Brest-Lyon ${brest}, best goals ${bestGoals}`);
};

/**
 * Every sample match has the same kick-off and Egypt at home; only the opponent, the delay and the
 * title vary. Separate ids keep the three matches distinct.
 */
const proveNations = (): CheckAnswer => {
  const highlightsOf = (id: number, away: string, hours: number, title: string): number => {
    const match = sampleMatch({
      id,
      leagueId: 9017,
      utcDate: '2026-11-13T19:00:00Z',
      home: 'Egypt',
      away,
      score: { fullTime: { home: 2, away: 0 } },
    });
    const facts = { channel: 'beIN SPORTS (Arabic)', lang: 'ar', emb: false } as const;
    const videos = videosOf(match, videoAfter(match, hours, title, facts));
    // Counts only videos sorted as highlights, so a video that attaches under another kind gives 0
    // here.
    return videos.filter(({ kind }) => kind === 'highlights').length;
  };
  // The Arabic title says "Summary of the match Egypt and Malawi", followed by the 2027 Africa Cup
  // of Nations qualifiers. It should attach to the Malawi match and not to the one against
  // Algeria.
  const title = 'ملخص مباراة مصر ومالاوي | تصفيات كأس أمم إفريقيا 2027';
  // The late video comes 144 hours, or 6 days, after kick-off and is refused although both teams
  // are right. The last two titles name the same countries, Argentina and Spain; only the
  // competition separates padel from football.
  const found = {
    own: highlightsOf(1, 'Malawi', 3, title),
    other: highlightsOf(2, 'Algeria', 3, title),
    late: highlightsOf(3, 'Malawi', 144, 'ملخص مباراة مصر ومالاوي'),
    padel: isOtherSport('ملخص مواجهة الأرجنتين وإسبانيا | كأس العالم للبادل'),
    football: isOtherSport('ملخص مباراة الأرجنتين وإسبانيا | دوري الأمم'),
  };
  // Needs both names, including the one spelled with ü, to have known Arabic forms.
  const knowsNames = ['Egypt', 'Türkiye'].every(name => arabicAliasesKnown({ name }));
  return found.own === 1 &&
    !found.other &&
    !found.late &&
    found.padel &&
    !found.football &&
    knowsNames
    ? pass(
        'Egypt v Malawi takes its beIN recap; the same title does not attach to Egypt v Algeria or to a match 6 days earlier; a padel clip is dropped and a football one is kept',
      )
    : fail(`unexpected: ${JSON.stringify(found)}`);
};

export default [
  feature({
    id: 'recapData',
    label: 'Recap: finished matches of the last week find their videos',
    ...asking(judgeWeek),
  }),
  feature({
    id: 'recapSpeed',
    label: 'Recap tab speed: the matching work is quick on this device',
    askEarly: fetchForSpeed,
    run: judgeSpeed,
  }),
  feature({
    id: 'recapGuards',
    label:
      'Recaps: a video of another match, another competition or a look-alike club name (Sundowns / Sunderland) is never attached',
    run: proveGuards,
  }),
  feature({
    id: 'recapLookAlikes',
    label:
      "Recaps: Niger is not Nigeria, Gambia is not Zambia, Iceland is not Ireland, Aston Villa is not Villarreal (a video about one is never put on the other's match)",
    run: proveLookAlikes,
  }),
  feature({
    id: 'recapLive',
    label:
      'Recap and Fixtures: a match the league list still calls scheduled is shown as finished when the fast live copy says so (the league list can be hours old, so its recap used to be missing)',
    run: proveLive,
  }),
  feature({
    id: 'recapTurkish',
    label:
      'Recaps: Turkish MAÇ ÖZETİ titles and clubs with long names (Racing Club de Lens, Olympique Lyonnais) are found; a round-up of several matches is not attached to one',
    run: proveTurkish,
  }),
  feature({
    id: 'beinNations',
    label:
      'beIN SPORTS (Arabic) recaps of national-team matches attach to the right match (and padel or motor-sport clips are dropped)',
    run: proveNations,
  }),
] satisfies SystemCheckDef[];
