import { useLostSince } from '../core/line/line';
import { useDelay } from '../core/page/useDelay';
import type { PageProps } from '../core/pageProps';
import { MatchRoomsCard } from '../match/MatchRoomsCard';
import { useLiveRooms } from '../match/rooms/useRooms';
import { MyClubs } from './MyClubs';
import { StatTiles } from './StatTiles';

/** On a slow line the rooms take some seconds to come; on a bad one they may never do. */
const PATIENCE_MS = 5000;

/** What goes below the next match, or beside it. It appears all at once, so that nothing is pushed down. */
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
