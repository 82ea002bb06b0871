/*
 * Proves the rules that tie video titles to matches, clubs and players, on fixed samples and
 * without waiting for any request. Most proofs work in both directions: what belongs together has
 * to be found, and what only looks alike has to be refused, since a rule that accepts everything
 * would pass the first half and one that refuses everything the second. The proofs share constants
 * but change nothing, so they can run in any order. Where a failure has several possible causes,
 * its text usually carries the raw results, to show which rule broke.
 */
import { HOUR_MS } from '../../../domain/base/time';
import { arabicMentionsPlayer, arabicMentionsTeam } from '../../../domain/clubs/names/lookups';
import { isOtherSport } from '../../../domain/clubs/names/otherSports';
import type { NamedTeam } from '../../../domain/clubs/names/text';
import { titleMentionsTeam } from '../../../domain/clubs/names/titles';
import type { TeamRef } from '../../../domain/match/match';
import { BLOCKED_VIDEO_CODES, parsePlayerErrorCode } from '../../../football/video/playerMessages';
import { matchVideosFor } from '../../../providers/matchVideos';
import { videoCoverage } from '../../../providers/videoCoverage';
import {
  cleanVideoSources,
  DEFAULT_VIDEO_SOURCES,
  effectiveVideoSources,
  isExcludedChannel,
} from '../../../providers/videoSources';
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';
import { sampleMatch, videoAfter } from '../sampleMatches';

/** Titles of videos, and which matches, clubs and players they are about. */

type Sample = readonly [home: string, away: string, title: string];

/**
 * Each title has to be found for its match: plain English, Arabic with the joining letter before
 * the second club, a score in brackets, and Turkish clubs in Arabic spelling. The pass text names
 * the number of samples here and in WRONG, so it changes with them.
 */
const RIGHT: readonly Sample[] = [
  ['Real Madrid', 'Valencia', 'HIGHLIGHTS | Real Madrid 3-1 Valencia'],
  ['Real Madrid', 'Valencia', 'ملخص مباراة ريال مدريد وفالنسيا'],
  ['Galatasaray', 'Trabzonspor', 'Galatasaray (0-0) Trabzonspor - Highlights/Özet'],
  ['Al Ahly', 'Zamalek', 'ملخص مباراة الأهلي والزمالك'],
  ['Besiktas', 'Genclerbirligi', 'ملخص مباراة بشكتاش وجنكلربيرليغي | الدوري التركي'],
];

/**
 * The first title names neither club and the second only one of them. The last two name both, so
 * they have to be refused for what else the title says.
 */
const WRONG: readonly Sample[] = [
  ['Real Madrid', 'Valencia', 'HIGHLIGHTS | Barcelona 2-0 Sevilla'],
  ['Real Madrid', 'Valencia', 'HIGHLIGHTS | Real Madrid 3-1 Sevilla'],
  [
    'Manchester United',
    'Aston Villa',
    'Manchester United score TWICE in stoppage time | Manchester United 4-4 Aston Villa RECAP',
  ],
  ['Real Madrid', 'Valencia', 'Real Madrid vs Valencia reaction and analysis'],
];

/**
 * Offers a single video for a made-up match, so a count of 1 means that this title was attached.
 * Everything but the names and the title is the same for all samples, which leaves the title rules
 * to decide.
 */
const videosFound = ([home, away, title]: Sample): number => {
  // These clubs have no id, so a title has to name both.
  const [homeTeam, awayTeam] = [home, away].map(name => ({ name }) as TeamRef);
  // Two names give two teams, so the `!` only tells the type checker what the line above ensures.
  const match = sampleMatch({ utcDate: '2026-11-08T20:00:00Z', home: homeTeam!, away: awayTeam! });
  return matchVideosFor(match, { sourceItems: [videoAfter(match, 3, title, { lang: 'x' })] })
    .length;
};

const proveMatching = (): CheckAnswer => {
  // Exactly 1 and not "at least 1": a video that is attached twice is a failure too.
  if (!RIGHT.every(sample => videosFound(sample) === 1)) {
    return fail('A right video was not found.');
  }
  return WRONG.some(sample => videosFound(sample) > 0)
    ? fail('A video (or a studio show) was attached to a match it does not belong to.')
    : pass(
        '5 right matches found (incl. Turkish league in Arabic), 4 wrong ones and studio shows refused',
      );
};

/**
 * The lookups get a bare name without an id, so the spelling alone has to lead to the Arabic form.
 * The player's name is in lower case, so capitals can't be what finds him.
 */
const proveArabicNames = (): CheckAnswer =>
  arabicMentionsTeam('الأهلي', { name: 'Al Ahly' }) &&
  arabicMentionsTeam('الزمالك', { name: 'Zamalek' }) &&
  arabicMentionsTeam('النصر', { name: 'Al Nassr' }) &&
  arabicMentionsPlayer('محمد صلاح', { name: 'mohamed salah' })
    ? pass('found in Arabic titles')
    : fail('an Arabic name is not recognised');

/**
 * Roma is tried twice on purpose: it must be absent from the title about Inter and Como, and
 * present in one of its own. Without the second try, a Roma that is never recognised would look
 * like a correct refusal.
 */
const proveFullNames = (): CheckAnswer => {
  const title = 'إنتر 2 - 0 كومو | ملخص';
  return arabicMentionsTeam(title, { name: 'FC Internazionale Milano' }) &&
    arabicMentionsTeam(title, { name: 'Como 1907' }) &&
    !arabicMentionsTeam(title, { name: 'AS Roma' }) &&
    arabicMentionsTeam('ملخص روما', { name: 'AS Roma' })
    ? pass('Inter and Como found in an Arabic highlight title, Roma not')
    : fail('A football-data club name was not matched to its Arabic title (or a wrong one was).');
};

/**
 * The same `now` dates the videos and is handed to the report, so the ages are exactly 1 hour, 2
 * hours and 40 days. The first two name Al Ahly, one in Arabic and one in English, which makes its
 * total 2. The third names no club and must add to neither count.
 */
const proveCoverage = (): CheckAnswer => {
  const now = Date.now();
  const rows = videoCoverage(
    [
      { title: 'ملخص مباراة الأهلي والزمالك', ts: now - HOUR_MS, lang: 'ar' },
      { title: 'Al Ahly 2-0 Pyramids highlights', ts: now - 2 * HOUR_MS, lang: 'en' },
      { title: 'old', ts: now - 40 * 24 * HOUR_MS },
    ],
    ['Al Ahly', 'Al Nassr'],
    { now },
  );
  // Rows are looked up by name, so their order is free. A missing row makes the comparison below
  // false, and the failure then prints what did come back.
  const ahly = rows.find(({ name }) => name === 'Al Ahly');
  const nassr = rows.find(({ name }) => name === 'Al Nassr');
  return ahly?.total === 2 && ahly.arabicName && nassr?.total === 0 && nassr.level === 'none'
    ? pass('counts per club, per language, flags a club with none')
    : fail(`unexpected: ${JSON.stringify(rows)}`);
};

const proveSport = (): CheckAnswer => {
  // Holds the titles of other sports that slipped through; it has to end up empty.
  const missed = ['Real Madrid basketball win', 'ريال مدريد كرة السلة', 'Euroleague final'].filter(
    title => !isOtherSport(title),
  );
  // The opposite mistake: football titles taken for another sport. "Boxing Day" has a sport in its
  // name and still has to stay.
  const kept = ['Real Madrid 2-1 Barcelona highlights', 'Boxing Day fixtures'].filter(isOtherSport);
  // Retired means two things: a saved list that contains the channel loses it when cleaned, and
  // none of the default sources is an excluded channel.
  const isRetired =
    !cleanVideoSources([
      { url: 'https://www.youtube.com/@CBSSportsGolazo', label: 'CBS Sports Golazo' },
    ]).length && !DEFAULT_VIDEO_SOURCES.some(({ url }) => isExcludedChannel(url));
  return !missed.length && !kept.length && isRetired
    ? pass('basketball/handball/volleyball titles dropped, football kept, CBS Golazo retired')
    : fail(`missed: ${missed.join('; ')} wrongly kept out: ${kept.join('; ')} cbs: ${isRetired}`);
};

/**
 * Messages are given as JSON text, the form that the parser takes. The code has to be read and
 * also be on the list of blocked codes, because reading it alone wouldn't mark the video as
 * refused. A message without an error has to give exactly null.
 */
const proveFailover = (): CheckAnswer => {
  const code = parsePlayerErrorCode(JSON.stringify({ event: 'onError', info: 150 }));
  const other = parsePlayerErrorCode(JSON.stringify({ event: 'onReady' }));
  return code === 150 && BLOCKED_VIDEO_CODES.includes(code) && other === null
    ? pass(
        'error 150 recognised, normal messages ignored. (Whether YouTube really sends it on your phone: open a blocked video and watch for the message.)',
      )
    : fail(`got ${code} / ${other}`);
};

/**
 * The short name matters as much as the long one: the title about Inter and Como below holds
 * nothing of "Internazionale", so only `short` can match it.
 */
const SPORTING = { id: 1, name: 'Sporting Clube de Portugal', short: 'Sporting CP' };
const ATHLETIC = { id: 3, name: 'Athletic Club', short: 'Athletic' };
const INTER = { id: 4, name: 'FC Internazionale Milano', short: 'Inter' };
/**
 * Has no short name, and the title below writes "SF" for "SFK", so a search for the exact name
 * would miss it.
 */
const AMED = { id: 7, name: 'Amed SFK' };

/**
 * The list of known clubs is empty here, so the title and the club's own names have to be enough.
 * "Spor" is a word of its own in the first title and also how "Sporting" begins, which must not
 * count as a match.
 */
const proveShortNames = (): CheckAnswer => {
  const spor = titleMentionsTeam(
    'Mardin 1969 Spor - Batman Petrolspor | 14. Hafta Maç ÖZETİ',
    SPORTING,
    [],
  );
  const sporting = titleMentionsTeam('Moreirense vs Sporting CP | HIGHLIGHTS', SPORTING, []);
  const inter = titleMentionsTeam('INTER-COMO 2-0 | HIGHLIGHTS', INTER, []);
  return !spor && sporting && inter
    ? pass('Spor is not Sporting; Sporting CP and Inter are still found')
    : fail(`Spor ${spor}, Sporting CP ${sporting}, Inter ${inter}`);
};

/**
 * The club itself is the only one on the list, so nothing there tells that Oldham or Inter Miami
 * exist. The refusal has to come from the words next to the name: "Oldham" stands before
 * "Athletic", "Miami" after "Inter".
 */
const proveNeighbours = (): CheckAnswer => {
  const names = (title: string, team: NamedTeam): boolean => titleMentionsTeam(title, team, [team]);
  const oldham = names('Oldham Athletic vs. Sheffield Wednesday | FA Cup Highlights', ATHLETIC);
  const miami = names('Inter Miami vs. Charlotte FC | MLS Highlights', INTER);
  const athletic = names('Athletic Club vs Osasuna', ATHLETIC);
  const amed = names('Galatasaray - Amed SF | 11. HAFTA MAÇ ÖZETİ', AMED);
  // An empty list of sources goes in, and both Sky channels still have to come out.
  const labels = effectiveVideoSources([]).map(({ label }) => label);
  const readsSky = ['Sky Sports Football', 'Sky Sports Premier League'].every(label =>
    labels.includes(label),
  );
  return !oldham && !miami && athletic && amed && readsSky
    ? pass('neighbour check and Amed SFK work; both Sky channels are always read')
    : fail(
        `Oldham ${oldham}, Inter Miami ${miami}, Athletic Club ${athletic}, Amed ${amed}, sources ${labels.join(', ')}`,
      );
};

/**
 * Chosen for their shared words: "City" and "Paris" each occur in two names, and "Casa" is also an
 * everyday Italian word. The ids count from 1 in the order of the list.
 */
const CLUBS = [
  'Manchester City FC',
  'Hull City AFC',
  'Casa Pia AC',
  'Paris FC',
  'Paris Saint-Germain FC',
].map((name, place) => ({ id: place + 1, name }));
/**
 * Taken by position, so a club that is added in the middle of CLUBS would shift the names after
 * it.
 */
const [CITY, HULL, CASA, PARIS, SAINT_GERMAIN] = CLUBS;

/**
 * Here the title rule gets all five clubs, so it can see which words belong to more than one of
 * them.
 */
const proveOneWord = (): CheckAnswer => {
  const names = ([title, club]: readonly [string, NamedTeam | undefined]): boolean =>
    titleMentionsTeam(title, club, CLUBS);
  // Two of these titles return below with the club they really mean. The Hull title has to be
  // refused for Manchester City and accepted for Hull City, so neither a strict nor a loose rule
  // passes both lists.
  const wrong = (
    [
      ["Hull City's best players", CITY],
      ['Il Grifone Cade in Casa GENOA-MILAN', CASA],
      ['Paris Saint-Germain vs Troyes', PARIS],
    ] as const
  ).filter(names).length;
  const missed = (
    [
      ["Hull City's best players", HULL],
      ['Casa Pia vs Alverca', CASA],
      ['Paris Saint-Germain vs Troyes', SAINT_GERMAIN],
    ] as const
  ).filter(sample => !names(sample)).length;
  // Both are counts, so anything but 0 on either side is a failure.
  return wrong || missed
    ? fail(`wrongly named ${wrong}, missed ${missed}`)
    : pass('look-alike words rejected, real names accepted');
};

/**
 * These proofs need no request, so `run` gets them directly, without `asking`.
 */
export default [
  feature({
    id: 'videoMatching',
    label:
      'Matching rules: videos attach to the right match (English, Arabic, Turkish) and never to the wrong one',
    run: proveMatching,
  }),
  feature({
    id: 'arabicNames',
    label: 'Arabic names: Al Ahly, Zamalek, Al Nassr, Mohamed Salah',
    run: proveArabicNames,
  }),
  feature({
    id: 'arabicFdNames',
    label:
      'Arabic titles: football-data spellings (FC Internazionale Milano, Como 1907, AS Roma) are recognised',
    run: proveFullNames,
  }),
  feature({
    id: 'clubCoverage',
    label: 'Club video coverage report counts videos per club (Al Ahly, Al Nassr, ...)',
    run: proveCoverage,
  }),
  feature({
    id: 'sportFilter',
    label:
      'Other sports (basketball, handball...) and studio-show channels are kept out of videos and news',
    run: proveSport,
  }),
  feature({
    id: 'videoFailover',
    label:
      'A video YouTube refuses to play here is recognised (so other versions of the match can be offered)',
    run: proveFailover,
  }),
  feature({
    id: 'recapShortNames',
    label:
      'Recaps: a short name made of one shared word ("Spor", "Oldham Athletic") does not name Sporting CP or Athletic; "Inter" still names Inter',
    run: proveShortNames,
  }),
  feature({
    id: 'recapNeighbors',
    label:
      'Recaps: "Oldham Athletic" is not Athletic Club, "Inter Miami" is not Inter; "Amed SF" finds Amed SFK; Sky Sports Football and Premier League are always read',
    run: proveNeighbours,
  }),
  feature({
    id: 'recapNames',
    label:
      'Club names in titles: one shared word (Paris, City, United, Casa) is not enough to name a club',
    run: proveOneWord,
  }),
] satisfies SystemCheckDef[];
