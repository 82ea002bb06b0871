import { useLostSince } from '../core/line/line';
import { useDelay } from '../core/page/useDelay';
import type { PageProps } from '../core/pageProps';
import { MatchRoomsCard } from '../match/MatchRoomsCard';
import { useLiveRooms } from '../match/rooms/useRooms';
import { MyClubs } from './MyClubs';
import { StatTiles } from './StatTiles';

/** A slow line takes some seconds to tell the rooms; a bad one may never do. */
const PATIENCE_MS = 5000;

/** What stands below the next match, or beside it. It appears as one, so that nothing is pushed down. */
export function HomeSide({ name, user, services }: Pick<PageProps, 'name' | 'user' | 'services'>) {
  const rooms = useLiveRooms(services);
  const isLost = useLostSince() !== null;
  const isLate = useDelay(PATIENCE_MS);
  const isKnown = Boolean(rooms.isKnown && rooms.live) || isLost || isLate;
  return (
    <div class={isKnown ? 'home-side' : 'home-side waiting'} aria-busy={!isKnown}>
      <MatchRoomsCard services={services} />
      <StatTiles user={user} />
      <MyClubs name={name} user={user} repo={services.matches} profiles={services.profiles} />
    </div>
  );
}
