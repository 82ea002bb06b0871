import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { useLostSince } from '../core/line/line';
import { useDelay } from '../core/page/useDelay';
import type { PageProps } from '../core/pageProps';
import { MatchRoomsCard } from '../match/MatchRoomsCard';
import { useLiveRooms } from '../match/rooms/useRooms';
import { MyClubs } from './MyClubs';
import { StatTiles } from './StatTiles';

/** On a slow line the rooms take some seconds to come; on a bad one they may never do. */
const PATIENCE_MS = 5000;

interface Props extends Pick<PageProps, 'name' | 'user' | 'services'> {
  above: RefObject<HTMLElement | null>;
}

/**
 * What goes below the next match, or beside it. It appears all at once, so that nothing is pushed down. Rooms that
 * aren't known by then go to the end: nobody can say yet how many there are.
 */
export function HomeSide({ above, name, user, services }: Props) {
  const rooms = useLiveRooms(services);
  const isLost = useLostSince() !== null;
  const isLate = useDelay(PATIENCE_MS);
  const order = useRef<'' | 'rooms-last'>(undefined);
  if (rooms.isKnown && rooms.live) order.current ??= '';
  else if (isLost || isLate) order.current ??= 'rooms-last';
  const isWaiting = order.current === undefined;
  // Once anything stands below it, the next match keeps its height, even if there is less to show.
  useLayoutEffect(() => {
    const hero = above.current!;
    if (!isWaiting) hero.style.minHeight = `${hero.getBoundingClientRect().height}px`;
  });
  return (
    <div class={`home-side ${order.current ?? 'waiting'}`} aria-busy={isWaiting}>
      <MatchRoomsCard services={services} />
      <StatTiles user={user} />
      <MyClubs name={name} user={user} repo={services.matches} profiles={services.profiles} />
    </div>
  );
}
