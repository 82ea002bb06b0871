import { useMemo } from 'preact/hooks';
import { useDelay } from '../../core/page/useDelay';
import { useLoaded } from '../../core/page/useLoaded';
import { useWatched } from '../../core/page/useWatched';
import type { Services } from '../../core/services';
import { ACTIVE_LEAGUES } from '../../domain/match/leagues';
import type { Match } from '../../domain/match/match';
import { mergeLivePatches } from '../../domain/match/matchStates';
import type { RoomLeagueSwitches } from '../../domain/rooms/roomHours';

/** Without a line, even the rooms of a switched-off league show up after this long; inside, they are closed. */
const PATIENCE_MS = 3000;

/** The matches that are on, and the leagues that have no rooms. Until these are known, no room `isKnown`. */
export const useLiveRooms = ({ matches, room }: Pick<Services, 'matches' | 'room'>) => {
  const isLate = useDelay(PATIENCE_MS);
  // Asked first, the switches are answered first: no room shows up only to go again.
  const { value: switches, hasFailed } = useWatched<RoomLeagueSwitches>(
    (...on) => room.subscribeLeagues(...on),
    [room],
  );
  const { value: live } = useWatched<Match[]>((...on) => matches.subscribeLive(...on), [matches]);
  return { live, switches, isKnown: Boolean(switches) || hasFailed || isLate };
};

const fetchAll = async (matches: Services['matches']): Promise<Match[]> => {
  const leagues = await Promise.allSettled(
    ACTIVE_LEAGUES.map(({ id }) => matches.fetchFixtures(id)),
  );
  const read = leagues.flatMap(league => (league.status === 'fulfilled' ? [league.value] : []));
  if (!read.length) throw new Error('No league could be read');
  return read.flatMap(({ matches }) => matches);
};

/**
 * Every league's matches, read once and kept up to date by the live list. Until they are read, that list is all there
 * is, and it holds the open rooms. It fails when no league can be read.
 */
export const useRooms = (services: Pick<Services, 'matches' | 'room'>) => {
  const { live, switches, isKnown } = useLiveRooms(services);
  const {
    value: fixtures,
    isLoading,
    isPartial,
    reload,
  } = useLoaded(() => fetchAll(services.matches), [services.matches]);
  const matches = useMemo(
    () => (fixtures ? mergeLivePatches(fixtures, live) : live),
    [fixtures, live],
  );
  const hasFailed = !fixtures && !isLoading;
  return {
    matches: isKnown ? matches : undefined,
    isWhole: isKnown && fixtures !== undefined && !isPartial,
    switches,
    hasFailed,
    reload,
  };
};
