import type { DominoTransport, RoomSnapshot, TablePlayer } from '../../types';
import type { GameKind, OpenRoom, Setup } from '../screens/screenModel';
import type { DominoMountOptions } from './mountOptions';
import type { RoomSession } from './roomSession';

/** What lies over the game. */
type OpenPanel =
  | { name: 'stats' | 'daily' }
  | { name: 'settings'; atRules?: boolean }
  /** `next` is what the player was about to do when the tutorial opened. */
  | { name: 'tutorial'; step: number; next?(): void };

export interface ShellState {
  view: 'menu' | 'online' | 'setup' | 'lobby' | 'game';
  kind: GameKind;
  setup: Setup;
  /** The room code that is being typed. */
  code: string;
  resume: OpenRoom | null;
  snapshot: RoomSnapshot | null;
  /** The day whose challenge is being played, or 0. */
  daily: number;
  panel: OpenPanel | null;
  /** The player is asked whether they really want to leave. */
  isLeaving: boolean;
  /** Follows the link that led to the question. */
  follow: (() => void) | null;
  /** The code of a table that refused the player because they still have a seat at another. */
  invited: string;
}

/** One mounted game, as its parts see it. */
export interface Shell {
  readonly options: DominoMountOptions;
  readonly user: TablePlayer;
  readonly state: ShellState;
  readonly room: RoomSession;
  /** Referees the games against bots. */
  readonly local: DominoTransport;
  /** Changes the state and draws it. */
  set(change: Partial<ShellState>): void;
  /** Opens a room in place of the one before. */
  enter(transport: DominoTransport, roomId: string): void;
  /** Draws everything again after a change of settings or language. */
  restyle(): void;
  toast(text: string): void;
  /** Does it, or tells the player what went wrong. */
  attempt(action: () => Promise<void>): Promise<void>;
  /** Leaves the room, but asks first if that costs the seat. */
  askToLeave(): void;
  /** "Back" or a link leads away from the table, and the player may not have thought of the game. */
  leadAway(follow?: () => void): void;
  stay(): void;
  leave(): void;
  /** Leaves the lobby's screen, but the seat stays the player's. */
  stepOut(): void;
}
