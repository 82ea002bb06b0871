import { useEffect, useRef } from 'preact/hooks';
import { preloadWhenIdle } from '../core/loading/preloadWhenIdle';
import type { PageProps } from '../core/pageProps';
import { Notice } from '../core/ui/Notice';
import type { Viewer } from '../domain/app/pages';
import { GameHostView, gameView } from './GameHostView';
import styles from './GamesPage.module.css';
import { canOpenGame, findGame, type GameEntry, isGameVisible, visibleGames } from './registry';
import { STAGE_LABELS } from './stageLabels';

type Props = Pick<PageProps, 'name' | 'isAdmin' | 'services' | 'go' | 'arg'> &
  Partial<Pick<PageProps, 'roles'>>;

/** The link that was followed is gone, so keyboards and screen readers carry on in the page. */
const useFocusOnChange = (gameId: string | undefined): void => {
  const last = useRef(gameId);
  useEffect(() => {
    if (last.current !== gameId) document.querySelector('main')?.focus({ preventScroll: true });
    last.current = gameId;
  }, [gameId]);
};

/** The app's games; a route such as `games/domino` opens one of them. */
export default function GamesPage({ name, isAdmin, roles = [], services, go, arg }: Props) {
  const viewer: Viewer = { isOwner: isAdmin, roles };
  const [id, ...rest] = (arg ?? '').split('/').filter(Boolean);
  const game = findGame(id);
  useFocusOnChange(game?.id);
  if (game && canOpenGame(game, viewer)) {
    const person = { name, isAdmin, roles };
    return (
      <GameHostView {...person} game={game} services={services} go={go} route={rest.join('/')} />
    );
  }

  const games = visibleGames(viewer);
  return <GameList {...{ game, games, viewer }} />;
}

interface ListProps {
  /** The game that was asked for but can't be opened. */
  game: GameEntry | null;
  games: readonly GameEntry[];
  viewer: Viewer;
}

function GameList({ game, games, viewer }: ListProps) {
  // Whoever looks at the list is about to open one of these games.
  useEffect(
    () =>
      preloadWhenIdle(games.flatMap(entry => (canOpenGame(entry, viewer) ? gameView(entry) : []))),
    [],
  );
  return (
    <div class="games-page">
      <header class="page-head">
        <h1>🎲 Games</h1>
        <p>Play with other Trovalo fans while you wait for kick-off.</p>
      </header>
      {game && (
        <p class={`card ${styles.status}`} role="status">
          {isGameVisible(game, viewer)
            ? 'This game is not ready to open yet.'
            : 'This game is not available.'}
        </p>
      )}
      {games.length ? (
        <ul class={styles.games}>
          {games.map(entry => (
            <li key={entry.id}>
              <GameCard game={entry} canOpen={canOpenGame(entry, viewer)} />
            </li>
          ))}
        </ul>
      ) : (
        <Notice icon="🎲" text="No games yet. Check back soon." />
      )}
    </div>
  );
}

const playersText = ([least, most]: GameEntry['players']): string =>
  least === most ? `${least} player` : `${least}–${most} players`;

function GameCard({ game, canOpen }: { game: GameEntry; canOpen: boolean }) {
  const { id, icon, title, blurb, players, chat, voice, stage } = game;
  return (
    <article class={styles.card} data-game={id}>
      <span class={styles.icon} aria-hidden="true">
        {icon}
      </span>
      <h2>{title}</h2>
      <p>{blurb}</p>
      <ul class={styles.chips}>
        <li>{playersText(players)}</li>
        {chat && <li>💬 chat</li>}
        {voice && <li>🎙️ voice</li>}
        {STAGE_LABELS[stage] && <li>{STAGE_LABELS[stage]}</li>}
      </ul>
      {canOpen ? (
        <a class="btn primary" href={`#/games/${id}`} aria-label={`Play ${title}`}>
          Play
        </a>
      ) : (
        <span class="btn" aria-disabled="true">
          Coming soon
        </span>
      )}
    </article>
  );
}
