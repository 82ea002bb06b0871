import { useMemo } from 'preact/hooks';
import { type LazyPage, lazyPage } from '../core/loading/lazyPage';
import { FeatureBoundary } from '../core/ui/FeatureBoundary';
import { Skeleton } from '../core/ui/Skeleton';
import styles from './GamesPage.module.css';
import { type GameProps, type HostOptions, makeGameHost } from './gameHost';
import type { GameEntry } from './registry';

interface Props extends Required<HostOptions> {
  game: GameEntry;
  route: string;
}

const LOADING_HEIGHT = 160;

/** One component per game for the life of the page, so that its module is requested only once. */
const components = new Map<string, LazyPage<GameProps>>();

export const gameView = ({ id, title, load }: GameEntry): LazyPage<GameProps> => {
  const known = components.get(id);
  if (known) return known;
  const fallback = <Skeleton blocks={[LOADING_HEIGHT]} label={`Loading ${title}`} />;
  const component = lazyPage<GameProps>(load!, fallback);
  components.set(id, component);
  return component;
};

/** One open game, with everything that the app gives it. */
export function GameHostView({ game, name, isAdmin, roles, services, go, route }: Props) {
  const Game = gameView(game);
  // A new host makes a game start over, so the host stays the same until something in it changes.
  const host = useMemo(
    () => makeGameHost({ game, name, isAdmin, roles, services, go }),
    [game.id, name, isAdmin, roles.join(), services],
  );
  return (
    <div class="games-page">
      <header class={styles.bar}>
        <a class="btn quiet" href="#/games" aria-label="Back to Games">
          <span aria-hidden="true">‹</span> Games
        </a>
        <h1>
          {game.icon} {game.title}
        </h1>
      </header>
      <FeatureBoundary name={game.title} resetKey={game.id}>
        <Game host={host} route={route} />
      </FeatureBoundary>
    </div>
  );
}
