import { childrenOf } from '../../../domain/base/childrenOf';
import type { OnError, Stop } from '../../../domain/base/dbAdapter';
import { isRecord } from '../../../domain/base/isRecord';
import { toList } from '../../../domain/base/toList';
import type { SeasonWindows } from '../../../domain/match/leagues';
import type { Match } from '../../../domain/match/match';
import { isStaleLive } from '../../../domain/match/matchStates';
import { normalizeMatches } from '../../../domain/match/normalizeMatch';
import { quietMoment } from '../../loading/firstPicture';
import { loadExtra } from '../../loading/loadExtra';
import { pageNow } from '../../page/pageClock';
import { type FootballNodes, readDataWrapper } from './footballNodes';

export interface Fixtures {
  matches: Match[];
  /** When the server wrote them, ms. */
  ts: number | null;
}

/** This is for the next visit, so it can wait. */
const rememberLater = async (matches: readonly Match[], leagueId?: number): Promise<void> => {
  await quietMoment();
  const memo = await loadExtra(() => import('../matchMemo'));
  memo?.rememberSoon(matches, leagueId);
};

const readFixtures = (node: unknown, leagueId: number | string): Fixtures => {
  const { items, ts } = readDataWrapper<unknown>(node);
  const matches = normalizeMatches(items);
  void rememberLater(matches, Number(leagueId));
  return { matches, ts };
};

const isSeason = (season: unknown): boolean =>
  isRecord(season) && Number.isFinite(season.start) && Number.isFinite(season.end);

/** Fixtures, the live list and the seasons: what the first picture needs. */
export const createLeagueReads = (nodes: FootballNodes) => {
  return {
    fetchFixtures: async (leagueId: number | string): Promise<Fixtures> =>
      readFixtures(await nodes.one('fixtures', leagueId), leagueId),

    subscribeFixtures: (
      leagueId: number | string,
      onFixtures: (fixtures: Fixtures) => void,
      onError?: OnError,
    ): Stop =>
      nodes.watchFresh(
        'fixtures',
        leagueId,
        node => onFixtures(readFixtures(node, leagueId)),
        onError,
      ),

    subscribeLive: (onMatches: (matches: Match[]) => void, onError?: OnError): Stop =>
      nodes.watchAll(
        'live',
        node => {
          const listed = toList(isRecord(node) ? node.matches : null);
          const matches = normalizeMatches(listed).filter(match => !isStaleLive(match, pageNow()));
          void rememberLater(matches);
          onMatches(matches);
        },
        onError,
      ),

    fetchSeasons: async (): Promise<SeasonWindows> => {
      const seasons = childrenOf(await nodes.all('seasons'));
      return Object.fromEntries(seasons.filter(([, season]) => isSeason(season))) as SeasonWindows;
    },
  };
};
