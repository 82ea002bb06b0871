import { childrenOf } from '../../../domain/base/childrenOf';
import { isRecord } from '../../../domain/base/isRecord';
import { isSecureLink } from '../../../domain/base/links';
import { toList } from '../../../domain/base/toList';
import type { TeamArt } from '../../../domain/clubs/footballRecords';
import type { FootballNodes } from './footballNodes';

const secure = (link: unknown): string | null => (isSecureLink(link) ? link : null);

/** A record that says "nothing found" counts as none. */
const found = (node: unknown): Record<string, unknown> | null =>
  isRecord(node) && !node.miss ? node : null;

const stadiumOf = (node: unknown): unknown => (isRecord(node) ? node.stadiumPhoto : null);

const readTeamArt = (stored: unknown, stadium: unknown): TeamArt | null => {
  const art = found(stored) ?? {};
  const links = childrenOf(art.links).filter((link): link is [string, string] =>
    isSecureLink(link[1]),
  );
  const shown: TeamArt = {
    badge: secure(art.badge),
    banner: secure(art.banner),
    fanart: toList(art.fanart).filter(isSecureLink),
    stadiumPhoto: secure(art.stadiumPhoto || stadiumOf(stadium)),
    jersey: secure(art.jersey),
    links: Object.fromEntries(links),
  };
  const isWorthShowing =
    shown.banner || shown.fanart.length || shown.stadiumPhoto || links.length > 0;
  return isWorthShowing ? shown : null;
};

/** Pictures of clubs, from two sources: the second knows only stadiums. */
export const createTeamArtReads = (nodes: FootballNodes) => ({
  fetchTeamArt: async (teamId: number | string): Promise<TeamArt | null> => {
    const [art, stadium] = await Promise.all([
      nodes.one('teamart', teamId),
      nodes.one('wdart', teamId),
    ]);
    return readTeamArt(art, stadium);
  },

  /** Team id -> its best picture. */
  fetchArtMap: async (): Promise<Record<string, string>> => {
    const [art, stadiums] = await Promise.all([nodes.all('teamart'), nodes.all('wdart')]);
    const pictures: Record<string, string> = {};
    for (const [id, stadium] of childrenOf(stadiums)) {
      const picture = secure(stadiumOf(stadium));
      if (picture) pictures[id] = picture;
    }
    for (const [id, stored] of childrenOf(art)) {
      const { fanart, banner, stadiumPhoto } = found(stored) ?? {};
      const picture = [...toList(fanart), banner, stadiumPhoto].find(isSecureLink);
      if (picture) pictures[id] = picture;
    }
    return pictures;
  },
});
