/*
 * Checks which videos a match gets and which clip stands for one goal, by feeding hand-made
 * titles, times and links to the matching code. The small builders make matches, channel videos
 * and finished clips, all timed from one fixed kick-off, so no result depends on the clock.
 * Channel titles run through `kindOf`, which reduces an answer to one word. The later tests call
 * the exported functions directly, for merging sources, parsing links and picking a goal's clip.
 */
import { describe, expect, test } from 'vitest';
import {
  type ChannelVideo,
  clipForEvent,
  type MatchVideo,
  matchVideosFor,
  onlyHighlights,
  parseVideoLink,
  type VideoMatch,
} from './matchVideos';

const HOUR = 3_600_000;
const KICK_OFF = Date.parse('2026-11-14T15:00:00Z');
const ID = 'abcdefghij0';

const SHORT_NAMES: Record<string, string> = { 'Sporting Clube de Portugal': 'Sporting CP' };

/** "Home v Away", some hours after the kick-off above; ids follow from the names. */
const match = (teams: string, hours = 0, leagueId = 2021): VideoMatch => {
  // The name doubles as the id, so two matches that name the same club share that club's id.
  const [homeTeam, awayTeam] = teams.split(' v ').map(name => ({
    id: name,
    name,
    short: SHORT_NAMES[name],
  }));
  const utcDate = new Date(KICK_OFF + hours * HOUR).toISOString();
  // The hours are part of the id, so the same two clubs at another time make a different match.
  return { id: `${teams} ${hours}`, leagueId, utcDate, homeTeam: homeTeam!, awayTeam: awayTeam! };
};

/**
 * The cast is needed because the type asks for ids that this match must lack.
 */
const withoutIds = ({ homeTeam, awayTeam, ...rest }: VideoMatch): VideoMatch =>
  ({
    ...rest,
    homeTeam: { name: homeTeam.name },
    awayTeam: { name: awayTeam.name },
  }) as VideoMatch;

/**
 * Three hours after kick-off lies inside both the general window (-1 hour to 4 days) and the
 * one-club window (90 minutes to 30 hours). Null means no time at all, while leaving the argument
 * out gives the default.
 */
const video = (title: string, hours: number | null = 3): ChannelVideo => ({
  id: ID,
  title,
  ts: hours === null ? null : KICK_OFF + hours * HOUR,
});

/**
 * Passes the video as a source item, not as one of the clubs' own, so the stricter rules for
 * general channels apply. A dash means that the match did not get the video.
 */
const kindOf = (
  teams: string,
  title: string,
  hours?: number | null,
  others: VideoMatch[] = [],
): string => {
  const own = match(teams);
  const sources = { sourceItems: [video(title, hours)], allMatches: [own, ...others] };
  return matchVideosFor(own, sources)[0]?.kind ?? '-';
};

describe('a channel video belongs to a match by its title and time', () => {
  // The hours probe the edges of the windows: 6 * 24 = 144 is past the 96 hours allowed, and -2 is
  // before the one hour allowed ahead of kick-off. For one club alone, 1.5 hours is exactly the 90
  // minutes required, and 1.48 is just under 89.
  test.each<[teams: string, title: string, hours: number | null, kind: string]>([
    ['Real Madrid v Valencia', 'HIGHLIGHTS | Real Madrid 3-1 Valencia', 3, 'highlights'],
    ['Real Madrid v Valencia', 'ملخص مباراة ريال مدريد وفالنسيا', 3, 'highlights'],
    ['Real Madrid v Valencia', 'HIGHLIGHTS | Barcelona 2-0 Sevilla', 3, '-'],
    ['Real Madrid v Valencia', 'Real Madrid vs Valencia reaction and analysis', 3, '-'],
    ['Galatasaray v Trabzonspor', 'Galatasaray (0-0) Trabzonspor - Özet', 3, 'highlights'],
    ['RC Lens v Marseille', 'Lens - Marsilya | 10. Hafta MAÇ ÖZETİ', 3, 'highlights'],
    [
      'Sunderland AFC v Chelsea FC',
      'Sunderland vs Chelsea | PREMIER LEAGUE HIGHLIGHTS',
      8,
      'highlights',
    ],
    ['Sunderland AFC v Chelsea FC', 'Sunderland vs Chelsea | FA Cup HIGHLIGHTS', 8, '-'],
    ['Sunderland AFC v Chelsea FC', 'Sunderland vs Newcastle | HIGHLIGHTS', 8, '-'],
    [
      'Sunderland AFC v Chelsea FC',
      'Mamelodi Sundowns vs USMA Alger | EXTENDED HIGHLIGHTS CAF Super Cup',
      8,
      '-',
    ],
    ['Morocco v Niger', 'Résumé : Maroc - Niger, but de Hakimi', 3, 'highlights'],
    ['Nigeria v Tanzania', 'Résumé : Maroc - Niger, but de Hakimi', 3, '-'],
    ['Egypt v Malawi', 'ملخص مباراة مصر ومالاوي', 3, 'highlights'],
    ['Egypt v Algeria', 'ملخص مباراة مصر ومالاوي', 3, '-'],
    ['Egypt v Malawi', 'ملخص مباراة مصر ومالاوي', 6 * 24, '-'], // the match before
    ['Egypt v Malawi', 'ملخص مباراة مصر ومالاوي', -2, '-'],
    // One club alone: from the 90th minute on, and never a compilation.
    ['Chelsea FC v Burnley FC', 'Chelsea extended highlights', 1.5, 'highlights'],
    ['Chelsea FC v Burnley FC', 'Chelsea extended highlights', 1.48, '-'],
    ['Chelsea FC v Burnley FC', 'Chelsea: Best Goals - Week 10', 6, '-'],
    // A goal needs a time, and one of the clubs.
    ['Chelsea FC v Burnley FC', "GOAL! Palmer 23' for Chelsea", 3, 'goal'],
    ['Chelsea FC v Burnley FC', "GOAL! Palmer 23' for Chelsea", null, '-'],
    ['Chelsea FC v Burnley FC', 'What a strike by Palmer', 3, '-'],
  ])('%s: %s (%s h)', (teams, title, hours, kind) => {
    expect(kindOf(teams, title, hours)).toBe(kind);
  });

  test('a title with half the league in it tells of the matchday', () => {
    const others = [match('Arsenal FC v Everton FC'), match('Fulham FC v Brentford FC')];
    // Both clubs are named and the time fits, but five names are not fewer than `MANY_TEAMS`, so
    // the count alone turns it down.
    const title = 'HIGHLIGHTS: Chelsea, Burnley, Arsenal, Everton, Fulham';
    expect(kindOf('Chelsea FC v Burnley FC', title, 3, others)).toBe('-');
  });

  test('what names one club belongs to its latest match', () => {
    const summary = 'Chelsea extended highlights';
    // The recap comes at hour 3, so another match of Chelsea between hours -27 and 2 rules it out;
    // -17 falls in between.
    const earlier = match('Chelsea FC v Fulham FC', -17);
    expect(kindOf('Chelsea FC v Burnley FC', summary, 3, [earlier])).toBe('-');
    const later = match('Chelsea FC v Fulham FC', 48);
    const goal = "GOAL! Palmer 23' for Chelsea";
    // A goal goes to the later match once that has kicked off: 48 is not after 49, so the first
    // match loses the video, but at hour 47 it still keeps it.
    expect(kindOf('Chelsea FC v Burnley FC', goal, 49, [later])).toBe('-');
    expect(kindOf('Chelsea FC v Burnley FC', goal, 47, [later])).toBe('goal');
  });

  test('without ids nothing tells the clubs apart but both names', () => {
    // A recap that names one club needs that club's id, so the title with Sevilla fails although
    // its time fits.
    const own = withoutIds(match('Real Madrid v Valencia'));
    const titles = [
      'HIGHLIGHTS | Real Madrid 3-1 Sevilla',
      'HIGHLIGHTS | Real Madrid 3-1 Valencia',
    ];
    const found = titles.map(title => matchVideosFor(own, { sourceItems: [video(title)] }).length);
    expect(found).toEqual([0, 1]);
  });

  test('a new list of the same clubs gives the same answers', () => {
    const own = match('Chelsea FC v Burnley FC');
    const sourceItems = [video('Chelsea 2-0 Burnley HIGHLIGHTS')];
    // The second list holds a copy of the match, so an answer must not depend on object identity.
    const lists = [[own], [{ ...own }], [own, match('Arsenal FC v Everton FC')]];
    const keys = lists.map(allMatches =>
      matchVideosFor(own, { sourceItems, allMatches }).map(({ key }) => key),
    );
    expect(keys).toEqual([[`y:${ID}`], [`y:${ID}`], [`y:${ID}`]]);
  });
});

test('videos come from four sources, each video once', () => {
  const own = match('Chelsea FC v Burnley FC');
  const summary = video('Chelsea 2-0 Burnley HIGHLIGHTS');
  // The clip with a bad `hls` is dropped although its `mp4` is good, because only the first
  // address given is tried. The tunnel video has neither a highlights nor a goal word.
  const videos = matchVideosFor(own, {
    admin: [
      {
        url: `https://youtu.be/${ID}`,
        kind: 'goal',
        title: '',
        ts: 5,
        who: 'Cole Palmer',
        min: 23,
      },
      { url: 'http://example.com/a.mp4', kind: 'clip', title: 'Not secure', ts: 5 },
    ],
    espn: [
      {
        title: 'Palmer scores',
        hls: 'https://cdn.example/a.m3u8',
        mp4: 'https://cdn.example/a.mp4',
      },
      { title: 'Broken', hls: 'nowhere', mp4: 'https://cdn.example/b.mp4' },
    ],
    clubItems: [summary, { ...video('Tunnel cam', null), id: 'abcdefghij1' }],
    sourceItems: [{ ...summary, channel: 'Sky', lang: 'en', emb: false }],
    allMatches: [own],
  });
  // The order is part of the check: moderator, live source, then channels. One video id appears
  // twice, since keys carry a prefix for their source and only equal keys are merged.
  expect(videos).toEqual([
    {
      key: `a:https://youtu.be/${ID}`,
      title: 'Video',
      kind: 'goal',
      src: { kind: 'youtube', id: ID },
      thumb: `https://i.ytimg.com/vi/${ID}/hqdefault.jpg`,
      ts: 5,
      admin: true,
      who: 'Cole Palmer',
      min: 23,
    },
    {
      key: 'e:https://cdn.example/a.m3u8',
      title: 'Palmer scores',
      kind: 'goal',
      src: { kind: 'hls', url: 'https://cdn.example/a.m3u8' },
      thumb: null,
      ts: null,
    },
    expect.objectContaining({ key: `y:${ID}`, kind: 'highlights' }),
  ]);
  expect(onlyHighlights(videos)).toEqual([videos[2]]);
  expect(matchVideosFor(null)).toEqual([]);
});

// The second column is the video id for the video site, the kind for other media, and null for a
// refused link.
test.each([
  [`https://youtu.be/${ID}?t=3`, ID],
  [`https://m.youtube.com/watch?v=${ID}`, ID],
  [`https://www.youtube-nocookie.com/embed/${ID}`, ID],
  [`https://youtube.com/shorts/${ID}`, ID],
  [' https://cdn.example/goal.MP4?x=1 ', 'file'],
  ['https://cdn.example/live/goal.m3u8', 'hls'],
  ['https://youtube.com/clip.mp4', null],
  [`https://notyoutube.com/watch?v=${ID}`, null],
  [`http://youtu.be/${ID}`, null],
  ['https://cdn.example/page.html', null],
  ['goal.mp4', null],
  [undefined, null],
])('the link %s', (link, found) => {
  const src = parseVideoLink(link);
  expect(src && (src.kind === 'youtube' ? src.id : src.kind)).toBe(found);
});

/**
 * `facts` is spread last, so a case can override any default, including the kind.
 */
const clip = (title: string, facts: Partial<MatchVideo> = {}): MatchVideo => ({
  key: title,
  title,
  kind: 'goal',
  src: { kind: 'youtube', id: ID },
  thumb: null,
  ts: null,
  ...facts,
});

// The cases follow the order of choice: minute, then moderator, then a sole remaining clip. In
// "90+23'" the plus keeps 23 from counting as the minute, and two clips remain, so nothing is
// chosen. Sterling's clip is filtered out by surname, which leaves Pálmer alone.
test.each<[what: string, videos: MatchVideo[], title: string | null]>([
  ['the minute', [clip("Palmer 7'"), clip("Palmer 23'")], "Palmer 23'"],
  ['a given minute', [clip('Palmer'), clip('Second', { who: 'C. Palmer', min: 23 })], 'Second'],
  ['a moderator', [clip('Palmer'), clip('Palmer!', { admin: true })], 'Palmer!'],
  ['being the only one', [clip('Sterling'), clip('Pálmer')], 'Pálmer'],
  ['added time, not', [clip("Palmer 90+23'"), clip('Palmer again')], null],
  ['nothing', [clip('Palmer'), clip('Palmer again')], null],
  ['highlights, never', [clip("Palmer 23'", { kind: 'highlights' })], null],
])('the clip of a goal is told by %s', (_, videos, title) => {
  expect(clipForEvent(videos, { who: 'Cole Palmer', min: 23 })?.title ?? null).toBe(title);
});
