import { useMemo } from 'preact/hooks';
import { inTime } from '../core/line/lostReads';
import { useLoaded } from '../core/page/useLoaded';
import type { Services } from '../core/services';
import type { MatchDetail } from '../domain/clubs/footballRecords';
import { matchLeagueId } from '../domain/match/matchStates';
import type { MatchVideoLink } from '../domain/match/matchVideoLinks';
import {
  type ChannelVideo,
  type MatchVideo,
  matchVideosFor,
  readChannelVideos,
  type VideoMatch,
} from '../providers/matchVideos';
import { createPacer } from '../providers/pacer';
import { cachedLeagueFixtures, cachedSourceFeedItems } from './video/sharedReads';

type Football = Services['matches'];

const orNone = <T>(list: Promise<T[]>): Promise<T[]> => inTime(list).catch(() => []);

const clubVideos = async (football: Football, clubId?: number | string): Promise<ChannelVideo[]> =>
  clubId ? (await football.fetchVideos(clubId)).items : [];

const readSources = async (football: Football, match: VideoMatch) => {
  const readTitles = async () => {
    const [sourceItems, allMatches] = await Promise.all([
      cachedSourceFeedItems(football),
      cachedLeagueFixtures(football, matchLeagueId(match) || 0),
    ]);
    const found = { sourceItems, allMatches };
    // It takes a while, and the other answers are still on their way.
    await createPacer().run(readChannelVideos(match, found));
    return found;
  };
  const [home, away, admin, found] = await Promise.all([
    orNone(clubVideos(football, match.homeTeam?.id)),
    orNone(clubVideos(football, match.awayTeam?.id)),
    orNone(football.fetchMatchVideos(match.id)),
    readTitles(),
  ]);
  return { clubItems: [...home, ...away], admin, ...found };
};

const NO_LINKS: MatchVideoLink[] = [];

/**
 * The videos of one match. `admin` are the links among them that moderators attached, as they are stored;
 * `detail` is what the live source knows of the match.
 */
export const useMatchVideos = (
  match: VideoMatch | null | undefined,
  matches: Football | null | undefined,
  detail?: MatchDetail | null,
): { vids: MatchVideo[]; admin: MatchVideoLink[]; isKnown: boolean; reload(): void } => {
  const { value: sources, reload } = useLoaded(
    match?.id && matches ? () => readSources(matches, match) : null,
    [matches, match?.id, match?.homeTeam?.id, match?.awayTeam?.id],
  );
  const espn = detail?.videos;
  const vids = useMemo(() => matchVideosFor(match, { ...sources, espn }), [match, sources, espn]);
  return { vids, admin: sources?.admin ?? NO_LINKS, isKnown: sources !== undefined, reload };
};
