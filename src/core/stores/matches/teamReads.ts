import { childrenOf } from '../../../domain/childrenOf';
import type { FplStats, TeamRecord, VideoItem } from '../../../domain/footballRecords';
import { isRecord } from '../../../domain/isRecord';
import { isSecureLink } from '../../../domain/links';
import { isOtherSport } from '../../../domain/names/otherSports';
import { findNationalTeam } from '../../../domain/names/players';
import {
  collectPlayerNews,
  type NewsFeed,
  type NewsItem,
  type PlayerNewsItem,
} from '../../../domain/playerNews';
import { isNationalTeam, tagSquad } from '../../../domain/squads';
import type { Stars } from '../../../domain/stars';
import { toList } from '../../../domain/toList';
import { isVideoId, videoThumb, videoWatchUrl } from '../../../providers/videoSite';
import { type FootballNodes, numberOrNull } from './footballNodes';

type Id = number | string;

const readTeam = (team: Record<string, unknown>): TeamRecord => {
  const stored = { ...team, squad: toList(team.squad), leagueIds: toList(team.leagueIds) };
  return {
    ...stored,
    national: isNationalTeam(team),
    squad: tagSquad(stored),
  } as unknown as TeamRecord;
};

const isFootballNews = (item: unknown): boolean =>
  isRecord(item) && Boolean(item.title) && !isOtherSport(item.title) && isSecureLink(item.link);

const readVideo = (video: unknown): VideoItem[] => {
  if (!isRecord(video) || !isVideoId(video.id) || !video.title) return [];
  const { id, title, ts } = video;
  if (isOtherSport(title)) return [];
  return [
    {
      id,
      title: String(title),
      ts: numberOrNull(ts),
      thumb: videoThumb(id),
      url: videoWatchUrl(id),
    },
  ];
};

/** Clubs and national teams: squads, stars, headlines and videos. */
export const createTeamReads = (nodes: FootballNodes) => {
  const fetchAllTeams = async (): Promise<Record<string, TeamRecord>> =>
    Object.fromEntries(
      childrenOf(await nodes.all('teams')).flatMap(([id, team]) =>
        isRecord(team) ? [[id, readTeam(team)]] : [],
      ),
    );

  const fetchNews = async (teamId: Id): Promise<{ items: NewsItem[]; ts: number | null }> => {
    const node = await nodes.one('news', teamId);
    const { items, ts } = isRecord(node) ? node : {};
    return { items: toList<NewsItem>(items).filter(isFootballNews), ts: numberOrNull(ts) };
  };

  const fetchNationalNews = async (
    nationality: string | undefined,
    clubId: Id | undefined,
  ): Promise<NewsFeed[]> => {
    const team = findNationalTeam(nationality, await fetchAllTeams());
    if (!team || team.id === String(clubId)) return [];
    return [{ label: team.name, kind: 'national', items: (await fetchNews(team.id)).items }];
  };

  return {
    fetchTeam: async (teamId: Id): Promise<TeamRecord | null> => {
      const team = await nodes.one('teams', teamId);
      return isRecord(team) ? readTeam(team) : null;
    },

    fetchAllTeams,
    fetchNews,

    /** The headlines of a player's club and country that name him. */
    fetchPlayerNews: async (
      player: { name?: string; nationality?: string },
      club?: { id?: Id; name?: string } | null,
    ): Promise<PlayerNewsItem[]> => {
      const feeds: NewsFeed[] = club?.id
        ? [{ label: club.name || 'Club', kind: 'club', items: (await fetchNews(club.id)).items }]
        : [];
      const national = await fetchNationalNews(player.nationality, club?.id).catch(() => []);
      return collectPlayerNews(player, [...feeds, ...national]);
    },

    fetchStars: async (): Promise<Stars> =>
      Object.fromEntries(
        childrenOf(await nodes.all('stars')).filter(
          ([, star]) => isRecord(star) && isSecureLink(star.photo),
        ),
      ) as Stars,

    /** Player id -> figures of the fantasy game. */
    fetchFplStats: async (): Promise<Record<string, FplStats>> => {
      const node = await nodes.all('fplstats');
      const data = isRecord(node) ? node.data : null;
      return isRecord(data) ? (data as Record<string, FplStats>) : {};
    },

    fetchVideos: async (teamId: Id): Promise<{ items: VideoItem[]; ts: number | null }> => {
      const node = await nodes.one('videos', teamId);
      const { items, ts, miss } = isRecord(node) ? node : {};
      return { items: miss ? [] : toList(items).flatMap(readVideo), ts: numberOrNull(ts) };
    },
  };
};
