import { isRecord } from '../../../domain/base/isRecord';
import { isSecureLink } from '../../../domain/base/links';
import { toList } from '../../../domain/base/toList';
import type { VideoItem } from '../../../domain/clubs/footballRecords';
import { isOtherSport } from '../../../domain/clubs/names/otherSports';
import { findNationalTeam } from '../../../domain/clubs/names/players';
import {
  collectPlayerNews,
  type NewsFeed,
  type NewsItem,
  type PlayerNewsItem,
} from '../../../domain/clubs/playerNews';
import { isVideoId, videoThumb, videoWatchUrl } from '../../../providers/videoSite';
import { type FootballNodes, numberOrNull } from './footballNodes';
import { createTeamReads } from './teamReads';

type Id = number | string;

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

/** Headlines and videos of clubs. */
export const createTeamNews = (nodes: FootballNodes) => {
  const fetchNews = async (teamId: Id): Promise<{ items: NewsItem[]; ts: number | null }> => {
    const node = await nodes.one('news', teamId);
    const { items, ts } = isRecord(node) ? node : {};
    return { items: toList<NewsItem>(items).filter(isFootballNews), ts: numberOrNull(ts) };
  };

  const fetchNationalNews = async (
    nationality: string | undefined,
    clubId: Id | undefined,
  ): Promise<NewsFeed[]> => {
    const team = findNationalTeam(nationality, await createTeamReads(nodes).fetchAllTeams());
    if (!team || team.id === String(clubId)) return [];
    return [{ label: team.name, kind: 'national', items: (await fetchNews(team.id)).items }];
  };

  return {
    fetchNews,

    /** Headlines about a player's club and country that name the player. */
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

    fetchVideos: async (teamId: Id): Promise<{ items: VideoItem[]; ts: number | null }> => {
      const node = await nodes.one('videos', teamId);
      const { items, ts, miss } = isRecord(node) ? node : {};
      return { items: miss ? [] : toList(items).flatMap(readVideo), ts: numberOrNull(ts) };
    },
  };
};
