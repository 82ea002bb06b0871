import { isSecureLink } from '../domain/base/links';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../domain/base/time';
import {
  arabicAliasesKnown,
  arabicMentionsKnownTeam,
  arabicMentionsOtherTeam,
} from '../domain/clubs/names/lookups';
import { normalizeTeamName } from '../domain/clubs/names/text';
import type { Match } from '../domain/match/match';
import { matchTime } from '../domain/match/matchStates';
import type { MatchVideoLink } from '../domain/match/matchVideoLinks';
import { playsAnother, prepareCalendar } from './matchVideos/calendar';
import { parseVideoLink, type VideoSrc } from './matchVideos/links';
import { type TeamUniverse, universeFor } from './matchVideos/teamUniverse';
import {
  namesOtherCompetition,
  splitTitleSides,
  type TitleWords,
  titleWords,
} from './matchVideos/titleWords';
import { videoThumb } from './videoSite';

export { parseVideoLink, type VideoSrc };

type VideoKind = MatchVideoLink['kind'];

/** A video that shows one match, or a goal of it. */
export interface MatchVideo {
  /** Unique within a match's list. */
  key: string;
  title: string;
  kind: VideoKind;
  src: VideoSrc;
  thumb: string | null;
  /** Time of publication, ms. */
  ts: number | null;
  /** Attached by a moderator, with the scorer and the minute if they were given. */
  admin?: true;
  who?: string | null;
  min?: number | null;
  /** From a channel that the app reads. */
  channel?: string | null;
  lang?: string | null;
  /** False when it plays on the video site alone. */
  emb?: false;
}

/** A clip of the live source. */
export interface ProviderClip {
  title?: string;
  hls?: string;
  mp4?: string;
  thumb?: string;
  ts?: number;
}

/** A video of a channel: a title and a time have to tell which match it shows. */
export interface ChannelVideo {
  id: string;
  title: string;
  ts?: number | null;
  channel?: string | null;
  lang?: string | null;
  emb?: false;
}

export type VideoMatch = Pick<Match, 'id' | 'utcDate' | 'homeTeam' | 'awayTeam'> & {
  leagueId?: number;
};

interface VideoSources {
  /** What the two clubs' own channels show. */
  clubItems?: readonly ChannelVideo[];
  espn?: readonly ProviderClip[];
  admin?: readonly MatchVideoLink[];
  sourceItems?: readonly ChannelVideo[];
  /** The matches that these videos could belong to instead. */
  allMatches?: readonly VideoMatch[];
}

/** How long before and after its kick-off a match's videos appear. */
const CHANNEL_WINDOW = [-HOUR_MS, 4 * DAY_MS] as const;
/** Highlights that name one club alone belong to the match that has just ended. */
const ONE_TEAM_WINDOW = [90 * MINUTE_MS, 30 * HOUR_MS] as const;
/** A title that names this many clubs is about a whole matchday. */
const MANY_TEAMS = 5;
const MANY_TEAMS_BESIDE_ONE = 3;
const MAX_TITLE = 120;

const listOf = <T>(value: readonly T[] | null | undefined): readonly T[] =>
  Array.isArray(value) ? value : [];

const isWithin = (time: number, [from, to]: readonly [number, number]): boolean =>
  time >= from && time <= to;

const thumbOf = (src: VideoSrc, own?: string): string | null => {
  if (src.kind === 'youtube') return videoThumb(src.id);
  return isSecureLink(own) ? own : null;
};

const fromModerator = ({ url, kind, title, ts, who, min }: MatchVideoLink): MatchVideo | null => {
  const src = parseVideoLink(url);
  return (
    src && {
      key: `a:${url}`,
      title: (title || 'Video').slice(0, MAX_TITLE),
      kind: kind === 'goal' || kind === 'clip' ? kind : 'highlights',
      src,
      thumb: thumbOf(src),
      ts: ts || null,
      admin: true,
      who: who || null,
      min: Number(min) || null,
    }
  );
};

const clipKind = ({ isHighlights, isGoal }: TitleWords): VideoKind => {
  if (isHighlights) return 'highlights';
  return isGoal ? 'goal' : 'clip';
};

const fromProvider = ({ title, hls, mp4, thumb, ts }: ProviderClip): MatchVideo | null => {
  const address = hls || mp4;
  const src = parseVideoLink(address);
  const name = (title || 'Clip').slice(0, MAX_TITLE);
  return (
    src && {
      key: `e:${address}`,
      title: name,
      kind: clipKind(titleWords(name)),
      src,
      thumb: thumbOf(src, thumb),
      ts: ts || null,
    }
  );
};

const fromChannel = ({ id, title, ts }: ChannelVideo, kind: VideoKind): MatchVideo => ({
  key: `y:${id}`,
  title,
  kind,
  src: { kind: 'youtube', id },
  thumb: videoThumb(id),
  ts: ts ?? null,
});

/** Everything that a channel video is compared with. */
interface Context {
  match: VideoMatch;
  /** 0 when it can't be read: then no time rules a video out. */
  kickOff: number;
  matches: readonly VideoMatch[];
  universe: TeamUniverse;
}

const isInTime = ({ kickOff }: Context, ts: number | null | undefined): boolean =>
  !kickOff || !ts || isWithin(ts - kickOff, CHANNEL_WINDOW);

/** Whether one of the clubs had kicked off again when the video came: then a goal is more likely from there. */
const hasLaterMatch = ({ match, matches, kickOff }: Context, ts?: number | null): boolean =>
  Boolean(ts && kickOff) &&
  playsAnother(
    matches,
    match,
    [match.homeTeam, match.awayTeam],
    time => time > kickOff + 2 * HOUR_MS && time <= ts!,
  );

const clubVideoKind = (context: Context, { title, ts }: ChannelVideo): VideoKind | null => {
  const { match, universe } = context;
  const words = titleWords(title);
  if (!words.isHighlights && !words.isGoal) return null;
  const home = universe.mentions(title, match.homeTeam);
  const away = universe.mentions(title, match.awayTeam);
  if (home && away && words.isHighlights) return 'highlights';
  const isGoal =
    words.isGoal &&
    (home || away || Boolean(ts)) &&
    !namesOtherCompetition(words, match.leagueId) &&
    !hasLaterMatch(context, ts);
  return isGoal ? 'goal' : null;
};

/** Whether the two sides of a fixture title can be this match, where a club's Arabic name may be unknown. */
const titleSidesFit = ({ match, universe }: Context, title: string): boolean => {
  const { homeTeam, awayTeam } = match;
  const sides = splitTitleSides(title);
  if (!sides) {
    return !/[\u0600-\u06ff]/.test(title) || !arabicMentionsOtherTeam(title, [homeTeam, awayTeam]);
  }
  const [left, right] = sides;
  const found = [
    { side: left, rest: right, team: homeTeam, other: awayTeam },
    { side: right, rest: left, team: homeTeam, other: awayTeam },
    { side: left, rest: right, team: awayTeam, other: homeTeam },
    { side: right, rest: left, team: awayTeam, other: homeTeam },
  ].filter(({ side, team }) => universe.mentions(side, team));
  if (found.some(({ rest, other }) => universe.mentions(rest, other))) return true;
  const [first] = found;
  return (
    first !== undefined &&
    /[\u0600-\u06ff]/.test(first.rest) &&
    !arabicAliasesKnown(first.other) &&
    !arabicMentionsKnownTeam(first.rest)
  );
};

/** Highlights may name one club alone, right after its match and when it has played no other. */
const isOneTeamRecap = (
  { match, kickOff, matches, universe }: Context,
  { title, ts }: ChannelVideo,
  named: Match['homeTeam'],
): boolean =>
  Boolean(ts && kickOff) &&
  !titleWords(title).isBestOf &&
  isWithin(ts! - kickOff, ONE_TEAM_WINDOW) &&
  named.id !== undefined &&
  named.id !== null &&
  !playsAnother(
    matches,
    match,
    [named],
    time => time > ts! - 30 * HOUR_MS && time < ts! - HOUR_MS,
  ) &&
  universe.countNamed(title) < MANY_TEAMS_BESIDE_ONE;

const feedVideoKind = (context: Context, video: ChannelVideo): VideoKind | null => {
  const { match, universe } = context;
  const { title, ts } = video;
  const words = titleWords(title);
  if (!words.isHighlights && !words.isGoal) return null;
  if (words.isNoMatch || namesOtherCompetition(words, match.leagueId)) return null;
  const home = universe.mentions(title, match.homeTeam);
  const away = universe.mentions(title, match.awayTeam);
  if (!home && !away) return null;
  if (words.isHighlights) {
    if (home && away) {
      if (universe.countNamed(title) < MANY_TEAMS) return 'highlights';
    } else if (
      isOneTeamRecap(context, video, home ? match.homeTeam : match.awayTeam) &&
      titleSidesFit(context, title)
    ) {
      return 'highlights';
    }
  }
  return words.isGoal && ts && !hasLaterMatch(context, ts) ? 'goal' : null;
};

const feedFacts = ({ channel, lang, emb }: ChannelVideo): Partial<MatchVideo> => ({
  channel: channel || null,
  lang: lang || null,
  ...(emb === false ? { emb } : {}),
});

const contextOf = (match: VideoMatch, matches: readonly VideoMatch[]): Context => ({
  match,
  kickOff: matchTime(match) || 0,
  matches,
  universe: universeFor(match, matches),
});

/**
 * The slow part of finding a match's channel videos, in small pieces. After it, `matchVideosFor` answers at
 * once; without it, the first answer takes as long as all the pieces.
 */
export function* readChannelVideos(
  match: VideoMatch,
  { sourceItems, allMatches }: Pick<VideoSources, 'sourceItems' | 'allMatches'>,
): Generator<void, void> {
  const context = contextOf(match, listOf(allMatches));
  yield;
  prepareCalendar(context.matches);
  yield;
  const inTime = listOf(sourceItems).filter(({ title, ts }) => title && isInTime(context, ts));
  yield* context.universe.read(inTime.map(({ title }) => title));
}

/** All videos of one match: moderators' links, the live source's clips, the clubs' channels, the others. */
export const matchVideosFor = (
  match: VideoMatch | null | undefined,
  { clubItems, espn, admin, sourceItems, allMatches }: VideoSources = {},
): MatchVideo[] => {
  if (!match) return [];
  const context = contextOf(match, listOf(allMatches));
  const found = new Map<string, MatchVideo>();
  const add = (video: MatchVideo | null): void => {
    if (video && !found.has(video.key)) found.set(video.key, video);
  };
  const canShow = ({ id, title, ts }: ChannelVideo): boolean =>
    Boolean(id && title) && !found.has(`y:${id}`) && isInTime(context, ts);

  for (const link of listOf(admin)) add(fromModerator(link));
  for (const clip of listOf(espn)) add(fromProvider(clip));
  for (const video of listOf(clubItems)) {
    const kind = canShow(video) && clubVideoKind(context, video);
    if (kind) add(fromChannel(video, kind));
  }
  for (const video of listOf(sourceItems)) {
    const kind = canShow(video) && feedVideoKind(context, video);
    if (kind) add({ ...fromChannel(video, kind), ...feedFacts(video) });
  }
  return [...found.values()];
};

export const onlyHighlights = (videos: readonly MatchVideo[] | null | undefined): MatchVideo[] =>
  listOf(videos).filter(video => video.kind === 'highlights');

const wordsOf = (text: unknown): string[] => normalizeTeamName(text).split(' ').filter(Boolean);

/** The video of one goal, where it can be told from the scorer's others. */
export const clipForEvent = (
  videos: readonly MatchVideo[] | null | undefined,
  { who, min }: { who?: string | null; min?: number | string | null },
): MatchVideo | null => {
  const surname = wordsOf(who).at(-1);
  if (!surname) return null;
  const clips = listOf(videos).filter(
    video =>
      video.kind !== 'highlights' &&
      [video.title, video.who].some(text => wordsOf(text).includes(surname)),
  );
  const minute = Number(min ?? Number.NaN);
  // After a plus come the minutes of added time: 45+2' is not the second minute.
  const written = new RegExp(`(?<![\\w+])${minute}\\s*['’′+]`);
  return (
    clips.find(video => video.min === minute || written.test(video.title)) ??
    clips.find(video => video.admin) ??
    (clips.length === 1 ? clips[0]! : null)
  );
};
