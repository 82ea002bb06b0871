import type { DominoTransport, TablePlayer } from '../../types';
import type { GameEnd } from '../tableState';

/** What a host hears of its game. */
interface HostEvents {
  /** The player has a seat at an online table, or what is known of it has changed. */
  room: { id: string; code: string; seat: number; host: boolean };
  room_leave: { id: string };
  game_end: GameEnd;
}

export type TellHost = <Name extends keyof HostEvents>(name: Name, data: HostEvents[Name]) => void;

export interface DominoMountOptions {
  user?: Partial<TablePlayer>;
  /** Kept as the device's language. */
  lang?: string;
  /** The road to tables with friends. */
  transport?: DominoTransport | null;
  onEvent?: TellHost;
  onExit?(): void;
  onLeave?(): void;
  inviteUrl?(code: string): string;
  /** The code of a room to join at once. */
  initialRoom?: string;
}

export interface MountedGame {
  openSettings(): void;
  setLang(lang: string): void;
  /** At an online table, the player keeps their seat. */
  destroy(): void;
}
