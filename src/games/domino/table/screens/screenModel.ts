import type { Banter } from '../../talk/counts';
import type { Pace } from '../../timings';
import type { BotLevel, TablePlayer } from '../../types';

/** What has been chosen on the setup screen so far. */
export interface Setup {
  mode: 'teams' | 'solo';
  seats: number;
  botLevel: BotLevel;
  turnSeconds: number;
  fillBots: boolean;
  pace: Pace;
  direction: 'cw' | 'ccw';
  banter: Banter;
}

export const FIRST_SETUP: Setup = {
  mode: 'teams',
  seats: 4,
  botLevel: 'hard',
  turnSeconds: 30,
  fillBots: true,
  pace: 'normal',
  direction: 'cw',
  banter: 'off',
};

/** A table on this device, or one for friends. */
export type GameKind = 'bots' | 'online';

/** A room in which the server still keeps the player's seat. */
export interface OpenRoom {
  roomId: string;
  code: string;
}

export interface DailyState {
  /** Today's challenge has been played. */
  done: boolean;
  res: 'win' | 'loss' | '';
  streak: number;
}

/** What the screens before a table show. */
export interface ScreenModel {
  user: TablePlayer;
  online: boolean;
  /** The host page offers a way back. */
  onExit: boolean;
  quick: boolean;
  code: string;
  setup: Setup;
  kind: GameKind;
  resume: OpenRoom | null;
  daily: DailyState;
}
