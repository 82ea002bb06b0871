import { useEffect, useState } from 'preact/hooks';
import type { PageProps } from '../core/page/pageProps';
import { MatchRoomsCard } from '../match/MatchRoomsCard';
import { MyClubs } from './MyClubs';
import { StatTiles } from './StatTiles';

/** Without a line the rooms may never be known. */
const PATIENCE_MS = 1500;

/** Whether it is known which rooms are open. */
const useRoomsKnown = (matches: PageProps['services']['matches']): boolean => {
  const [isKnown, setKnown] = useState(false);
  useEffect(() => {
    // The card hears it first and has a frame to take its room.
    const tell = (): void => void requestAnimationFrame(() => setKnown(true));
    const stop = matches.subscribeLive(tell, tell);
    const patience = setTimeout(tell, PATIENCE_MS);
    return () => {
      stop();
      clearTimeout(patience);
    };
  }, [matches]);
  return isKnown;
};

/** What stands below the next match, or beside it. It appears as one, so that nothing is pushed down. */
export function HomeSide({ name, user, services }: Pick<PageProps, 'name' | 'user' | 'services'>) {
  const isKnown = useRoomsKnown(services.matches);
  return (
    <div class={isKnown ? 'home-side' : 'home-side waiting'} aria-busy={!isKnown}>
      <MatchRoomsCard services={services} />
      <StatTiles user={user} />
      <MyClubs name={name} user={user} repo={services.matches} profiles={services.profiles} />
    </div>
  );
}
