import type {
  CommandResult,
  DominoTransport,
  LegalMove,
  PlayerCommand,
  PlayerHand,
  PublicRoom,
  RoomSnapshot,
  RoundView,
  SeatIndex,
  TableEnd,
  TablePlayer,
  Tile,
} from '../types';

/** What the table view is told and remembers. It never changes a room: it sends commands. */

/** What the host hears of a game's end. */
export interface GameEnd {
  /** "local" for games on the device. */
  id: string | null;
  phase: string;
  mine: boolean;
  winnerTeam: number | null;
  scores: number[];
}

/** What the game gives a table. */
export interface TableContext {
  user: TablePlayer;
  mode: DominoTransport['mode'];
  /** Whether the player may ask for a hint. */
  hints: boolean;
  /** The referee's clock minus this device's, in milliseconds. */
  skew(): number;
  send(command: PlayerCommand): Promise<CommandResult>;
  leave(): void;
  openSettings(): void;
  onEvent?(name: 'game_end', data: GameEnd): void;
  roomId: string;
  /** The day whose challenge is played, or 0. */
  daily: number;
}

/** A table on the screen. */
export interface TableHandle {
  update(snapshot: RoomSnapshot): void;
  /** Called after a change of settings or language. */
  repaint(): void;
  destroy(): void;
}

/** A point of the window, in pixels. */
export interface Point {
  x: number;
  y: number;
}

/** What can be open at the table; opening one closes the others. */
export type TablePanel = 'tracker' | 'names' | 'emotes' | 'say';

/** Times ending in `At` and `Until` are by this device's clock, except `dealLockUntil`. */
interface TableState {
  snapshot: RoomSnapshot | null;
  room: PublicRoom | null;
  /** Empty for somebody who only watches. */
  hand: PlayerHand;
  /** -1 for somebody who only watches. */
  mySeat: SeatIndex;
  /** The seat from which the table is seen, even if a bot is playing on in it for the player. */
  viewSeat: SeatIndex;
  /** A bot plays on for the player, who has been told. */
  isReplaced: boolean;
  /** The round with the player's seat and hand, as bots are shown theirs. */
  seatView: RoundView | null;
  /** Empty unless it is the player's turn. */
  myMoves: LegalMove[];

  // the hand and its input
  selectedTile: Tile | null;
  hintMove: LegalMove | null;
  /** The end that Enter plays the selected tile at. */
  endPref: TableEnd | null;
  /** The hand as it is shown. */
  handOrder: Tile[];
  /** The tile that is carried over the table, or moved inside the hand. */
  draggedTile: Tile | null;
  /** The end that the carried tile would go to if it were let go now. */
  dropEnd: TableEnd | null;
  /** A play is on its way to the referee. */
  playLock: boolean;
  /** The play that was just sent, and where its tile's flight starts. */
  myPlayFrom: { tile: Tile; point: Point } | null;
  /** Centres of the hand's tiles before it was last drawn. */
  handPlaces: Map<Tile, Point>;

  // what has been seen
  /** The newest event that was handled; null before the first update. */
  lastEventN: number | null;
  lastCounts: number[] | null;
  lastTurnSeat: SeatIndex | null;
  /** The round that the board shows; null makes it lay the tiles out again. */
  boardRound: number | null;
  firstUpdate: boolean;

  // motion
  /** Tiles that were played but not yet drawn, and by whom. */
  flySources: Map<Tile, SeatIndex>;
  /** The play that ends the round with a slam. */
  pendingSlam: { seat: SeatIndex; tile: Tile } | null;
  /** By the referee's clock: tiles are still being dealt, and input waits. */
  dealLockUntil: number;
  /** Before this the round's result isn't shown. */
  overlayHoldUntil: number;
  /** Ends the slam that is running. */
  stopSlam: (() => void) | null;
  /** The count on the board at the end of a round; `stop` ends it at once. */
  tally: { key: string; done: boolean; stop(): void } | null;
  /** The last round or game whose result was shown, by its `endKey`. */
  shownEnd: string | null;

  // talk
  panel: TablePanel | null;
  /** When the last bot line in the queue has been read. */
  bubbleQueueEnd: number;
  /** Bot lines that were given their turn but not said yet. */
  linesWaiting: number;
  pendingChips: { n: number; tier: 'f' | 's' | 'x'; at: number } | null;
  /** When the player last reacted to something. */
  reactedAt: number;
  /** A reaction that is already shown here, though the table has yet to accept it. */
  shownAhead: string | null;
  sayTone: string | null;
  /** Kept while the box is closed. */
  sayText: string;
}

export const newTableState = (): TableState => ({
  snapshot: null,
  room: null,
  hand: [],
  mySeat: -1,
  viewSeat: -1,
  isReplaced: false,
  seatView: null,
  myMoves: [],
  selectedTile: null,
  hintMove: null,
  endPref: null,
  handOrder: [],
  draggedTile: null,
  dropEnd: null,
  playLock: false,
  myPlayFrom: null,
  handPlaces: new Map(),
  lastEventN: null,
  lastCounts: null,
  lastTurnSeat: null,
  boardRound: null,
  firstUpdate: true,
  flySources: new Map(),
  pendingSlam: null,
  dealLockUntil: 0,
  overlayHoldUntil: 0,
  stopSlam: null,
  tally: null,
  shownEnd: null,
  panel: null,
  bubbleQueueEnd: 0,
  linesWaiting: 0,
  pendingChips: null,
  reactedAt: 0,
  shownAhead: null,
  sayTone: null,
  sayText: '',
});

/** The elements that motion and input measure. Each component adds its own, and removes it again. */
interface TableNodes {
  table: HTMLElement | null;
  board: HTMLElement | null;
  /** The layer that holds the line of tiles. */
  layer: HTMLElement | null;
  boneyard: HTMLElement | null;
  hand: HTMLElement | null;
  /** The players' plates; the player's own is the one beside the hand. */
  seats: Map<SeatIndex, HTMLElement>;
  boardTiles: Map<Tile, HTMLElement>;
  handTiles: Map<Tile, HTMLElement>;
}

export interface ToastLook {
  isAchievement?: boolean;
  ms?: number;
}

/** What all parts of one table share: its state, its elements, and the way to the referee. */
export interface TableDesk {
  readonly ctx: TableContext;
  readonly state: TableState;
  readonly nodes: TableNodes;
  /** The referee's time. */
  serverNow(): number;
  /** The player may act now: it is their turn, and all tiles are dealt. */
  myTurnNow(): boolean;
  /** Draws the table from its state. Call it after every change of the state. */
  draw(): void;
  /** A refusal releases the play lock and is told in a toast. */
  sendCommand(command: PlayerCommand): Promise<CommandResult>;
  toast(text: string, look?: ToastLook): void;
  /** A timer that ends with the table. Returns the way to stop it. */
  later(ms: number, action: () => void): () => void;
  /** Called when the table is removed; for listeners, intervals and running motion. */
  onEnd(action: () => void): void;
}
