/*
 * Holds the table of games and decides who sees a game and who may open it. `findGame` turns a
 * route into an entry without looking at the viewer, so a caller still needs `canOpenGame` before
 * it uses `load`. That check and `visibleGames` both rest on `isGameVisible`, which keeps the list
 * and the right to open in step. A game's own code is imported when `load` is called, not along
 * with this table.
 */
import type { ComponentType } from 'preact';
import { loadExtra } from '../core/loading/loadExtra';
import type { Viewer } from '../domain/app/pages';
import type { GameProps } from './gameHost';

/** From "soon" to "live", a game opens to more and more people. */
export const GAME_STAGES = ['soon', 'dev', 'beta', 'live'] as const;
export type GameStage = (typeof GAME_STAGES)[number];

export interface GameEntry {
  id: string;
  title: string;
  icon: string;
  blurb: string;
  stage: GameStage;
  /** Database root of the tables that the server referees. */
  rules?: string;
  players: readonly [least: number, most: number];
  chat: boolean;
  voice: boolean;
  /** Loads the game's own module. */
  load?(): Promise<{ default: ComponentType<GameProps> }>;
}

export const GAMES: readonly GameEntry[] = [
  {
    id: 'demo',
    title: 'Slot demo',
    icon: '🧪',
    blurb:
      'For the developers: a tiny test table (a shared counter and a chat). It cannot save yet, so it shows a note about that. Only you see it.',
    stage: 'dev',
    players: [1, 8],
    chat: true,
    voice: false,
    load: () => import('./demo/SlotDemo'),
  },
  {
    id: 'domino',
    title: 'Domino',
    icon: '🎲',
    blurb:
      'Classic dominoes, in teams or alone. Play against bots, or open a private table and share the code with friends (testing now).',
    stage: 'beta',
    rules: 'game_domino',
    players: [2, 4],
    chat: false,
    voice: false,
    load: () => {
      // The page's import is started first and its promise kept, so both downloads run side by
      // side. The extra one isn't awaited: the page doesn't wait for it.
      const page = import('./domino/table/DominoPage');
      // The table itself is requested along with the page around it.
      void loadExtra(() => import('./domino/table/game/mount'));
      return page;
    },
  },
];

export const isTeamMember = ({ isOwner, roles }: Viewer): boolean => isOwner || roles.length > 0;

/**
 * 'live' is open to everyone, 'beta' to the owner and anyone with a role, and what remains ('soon'
 * and 'dev') to the owner alone.
 */
export const isGameVisible = (game: GameEntry | null | undefined, viewer: Viewer): boolean => {
  if (!game) return false;
  if (game.stage === 'live') return true;
  return game.stage === 'beta' ? isTeamMember(viewer) : viewer.isOwner;
};

/**
 * Stricter than being visible: the owner sees a 'soon' game in the list but can't open it, nor can
 * anyone open an entry without `load`.
 */
export const canOpenGame = (game: GameEntry | null | undefined, viewer: Viewer): boolean =>
  isGameVisible(game, viewer) && game?.stage !== 'soon' && Boolean(game?.load);

export const visibleGames = (viewer: Viewer): GameEntry[] =>
  GAMES.filter(game => isGameVisible(game, viewer));

export const hasVisibleGames = (viewer: Viewer): boolean => visibleGames(viewer).length > 0;

/** The game that a route such as `domino/table` names. */
export const findGame = (arg: string | null | undefined): GameEntry | null => {
  // 'domino/table' gives 'domino'. Null and undefined become an empty id, which no entry has, so
  // the result is null.
  const [id] = String(arg ?? '').split('/');
  return GAMES.find(game => game.id === id) ?? null;
};
