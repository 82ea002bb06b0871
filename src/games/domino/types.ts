import type { Banter, LineFamilyLetter } from './talk/counts';
import type { Pace } from './timings';

/** A tile's place in `TILES`: 0 is blank-blank, 27 is six-six. */
export type Tile = number;
/** A seat's number, from 0 in the order of play. */
export type SeatIndex = number;
/** A source of numbers from 0 up to 1. */
export type Rng = () => number;
/** Where a tile is put down: left, right, or in the centre of an empty table. */
export type TableEnd = 'C' | 'L' | 'R';
/** The two open numbers, left and right; none while no tile is down. */
export type OpenEnds = [number, number] | [null, null];

export const BOT_LEVELS = ['medium', 'hard', 'insane'] as const;
export type BotLevel = (typeof BOT_LEVELS)[number];

// --- the table's settings ---

export interface Targets {
  game: number;
  decider: number;
  giga: number[];
}

/** What the rules of play read. */
export interface RulesConfig {
  seats: number;
  mode: 'teams' | 'solo';
  handSize: number;
  targets: Targets;
  /** How many games win a match. */
  matchWins: number;
}

export interface TableConfig extends RulesConfig {
  fillBots: boolean;
  botLevel: BotLevel;
  turnSeconds: number;
  /** Search time of an insane bot. */
  botTimeMs: number;
  isPrivate: boolean;
  pace: Pace;
  direction: 'cw' | 'ccw';
  banter: Banter;
  offerOpen: boolean;
  /** Deals the whole table: whoever knows it knows every hand. */
  seed?: number;
}

/** Settings as somebody asks for them: any may be left out. */
export type TableWishes = Partial<Omit<TableConfig, 'targets'>> & { targets?: Partial<Targets> };

// --- one round ---

export interface ChainTile {
  t: Tile;
  /** Its number on the left. */
  a: number;
  b: number;
}

export type HistoryEntry =
  | { k: 'play'; seat: SeatIndex; tile: Tile; end: TableEnd; a: number; b: number }
  | { k: 'draw'; seat: SeatIndex; tile: Tile }
  | { k: 'pass'; seat: SeatIndex; ends: OpenEnds }
  | { k: 'take'; seat: SeatIndex; from: SeatIndex }
  | { k: 'lead'; seat: SeatIndex; to: SeatIndex };

/** The entry as players see it: nobody sees which tile was drawn. */
export type SeenEntry = Exclude<HistoryEntry, { k: 'draw' }> | { k: 'draw'; seat: SeatIndex };

export interface RoundResult {
  type: 'domino' | 'blocked';
  winner: SeatIndex | null;
  side: number | null;
  tie: boolean;
  raw: number;
  points: number;
  /** Pips left in each seat's hand. */
  totals: number[];
  hands: Tile[][];
}

interface RoundCore {
  n: number;
  /** The side of each seat. */
  teamOf: number[];
  turn: SeatIndex;
  starter: SeatIndex;
  /** Who may hand the opening to its partner. */
  chooser: SeatIndex | null;
  status: 'playing' | 'over';
  /** From left to right. */
  chain: ChainTile[];
  ends: OpenEnds;
  /** The tile that must open the first round of a game. */
  mustPlay: Tile | null;
  round: number;
  result: RoundResult | null;
}

/** A round is never changed: every accepted action makes a new one. */
export interface RoundState extends RoundCore {
  hands: Tile[][];
  /** A draw takes the last one. */
  boneyard: Tile[];
  history: HistoryEntry[];
}

/** A round as one seat sees it, or as anybody does (seat null). */
export interface RoundView extends RoundCore {
  seat: SeatIndex | null;
  boneyardCount: number;
  handCounts: number[];
  myHand: Tile[];
  history: SeenEntry[];
}

export interface LegalMove {
  tile: Tile;
  end: TableEnd;
}

export type RoundAction =
  | { type: 'play'; tile: Tile; end?: TableEnd | null }
  | { type: 'draw' }
  | { type: 'pass' }
  | { type: 'lead' }
  | { type: 'take' };

export type RoundError =
  | 'round_over'
  | 'cannot_take'
  | 'not_your_turn'
  | 'illegal_move'
  | 'end_required'
  | 'cannot_lead'
  | 'cannot_draw'
  | 'cannot_pass'
  | 'bad_action';

export type RoundAnswer =
  { ok: true; state: RoundState; drawn?: Tile } | { ok: false; error: RoundError };

// --- games and matches ---

interface GameLogEntry {
  match: number;
  game: number;
  giga: boolean;
  target: number;
  scores: number[];
  winnerSide: number;
}

/** The lists by side follow the side numbers of `teamMap`. */
export interface SessionState {
  cfg: RulesConfig;
  sides: number;
  twoSided: boolean;
  ticketsOn: boolean;
  phase: 'playing' | 'gameOver' | 'matchOver' | 'gigaVote' | 'gigaOver';
  matchNo: number;
  gameNo: number;
  target: number;
  isGiga: boolean;
  scores: number[];
  wins: number[];
  matchWins: number[];
  tickets: number[];
  gigaWins: number[];
  /** Runs through the whole session. */
  roundNo: number;
  /** The next round opens its game. */
  firstRound: boolean;
  nextStarter: SeatIndex | null;
  winnerSide: number | null;
  gamesLog: GameLogEntry[];
}

export interface GigaVote {
  choice: 'play' | 'end';
  target?: number;
}

// --- the table ---

export interface TablePlayer {
  uid: string;
  name: string;
  avatar?: string;
}

export interface Seat {
  /** A bot's is "bot:" and the seat's number. A person's name may look the same: ask `seatOf`. */
  uid: string | null;
  name: string;
  avatar: string;
  bot: boolean;
  level: BotLevel | null;
  ready: boolean;
  connected: boolean;
  lastSeen: number;
  /** Missed two turns in a row; a bot's mind plays for them. */
  away: boolean;
  timeouts: number;
  /** The player whose seat this bot took over. */
  replacedUid: string | null;
  rejoinReady?: boolean;
  left?: boolean;
}

export type Deadline =
  | { kind: 'bot'; seat: SeatIndex; at: number; offer?: true }
  | { kind: 'turn'; seat: SeatIndex; at: number }
  | { kind: 'auto'; seat: SeatIndex; at: number }
  | { kind: 'next'; at: number }
  | { kind: 'vote'; at: number };

interface DropVote<Vote> {
  seat: SeatIndex;
  at: number;
  deadline: number;
  votes: Record<string, Vote>;
}

export type CloseReason = 'empty' | 'player_left' | 'everyone_left';

export interface EmoteEvent {
  k: 'emote';
  seat: SeatIndex;
  id: string;
  to?: SeatIndex;
  a?: number;
  b?: number;
  /** How deep in a talk with a person this answer is. */
  th?: number;
  end?: 1;
}

export type RoomEventBody =
  | { k: 'join' | 'draw' | 'pass' | 'take' | 'lead' | 'timeout'; seat: SeatIndex }
  | { k: 'dropVote' | 'botTakeover'; seat: SeatIndex }
  | { k: 'start' }
  | { k: 'deal'; round: number; starter: SeatIndex }
  | { k: 'play'; seat: SeatIndex; tile: Tile; end: TableEnd }
  | EmoteEvent
  | { k: 'roundOver'; winner: SeatIndex | null; tie: boolean; points: number; type: string }
  | { k: 'gameOver' | 'matchOver' | 'gigaOver'; winnerSide: number | null }
  | { k: 'gigaVote'; winnerSide?: number | null }
  | { k: 'gigaResolved'; giga: boolean; target: number }
  | { k: 'closed'; reason: CloseReason };

/** `n` is the number of the command that caused it. */
export type RoomEvent = RoomEventBody & { n: number };

/** For each pairing of teams, the tickets of either team. */
export type TicketBank = Record<string, Record<string, number>>;

interface RoomCore {
  v: 1;
  id: string | null;
  code: string;
  createdAt: number;
  cfg: TableConfig;
  phase: 'lobby' | 'playing' | 'roundEnd' | 'gameEnd' | 'gigaVote' | 'closed';
  hostUid: string;
  seats: Seat[];
  session: SessionState | null;
  deadline: Deadline | null;
  /** Players who are done with the pause after a round or game. */
  acks: Record<string, true>;
  events: RoomEvent[];
  /** Changes so far. */
  seq: number;
  emote: { seat: SeatIndex; id: string; at: number } | null;
  closedReason: CloseReason | null;
}

/** All of a table, hidden hands included: it never leaves the referee. */
export interface RoomState extends RoomCore {
  round: RoundState | null;
  /** When the current turn began. */
  turnAt?: number;
  votes: Record<string, Required<GigaVote>>;
  dropVote: DropVote<'end' | 'bot'> | null;
  bank: TicketBank;
  botMem: BotMemory;
}

/** What everybody at the table may know. */
export interface PublicRoom extends RoomCore {
  round: RoundView | null;
  votes: Record<string, true>;
  dropVote: DropVote<true> | null;
}

export type PlayerHand = Tile[];

export interface ClientView {
  pub: PublicRoom;
  /** -1 for somebody who only watches. */
  mySeat: SeatIndex;
  round: RoundView | null;
  uid: string;
}

// --- commands ---

export type PlayerCommand =
  | { type: 'presence'; connected: boolean }
  | { type: 'join'; name: string; avatar?: string }
  | { type: 'sit' | 'removeBot' | 'kick'; seat: SeatIndex }
  | { type: 'ready'; ready: boolean }
  | { type: 'config'; cfg: TableWishes }
  | { type: 'addBot'; seat?: SeatIndex | null; level?: BotLevel }
  | { type: 'play'; tile: Tile; end?: TableEnd | null }
  | { type: 'start' | 'draw' | 'pass' | 'take' | 'nooffer' | 'lead' | 'continue' }
  | { type: 'leave' | 'reclaim' }
  | { type: 'tick' }
  | { type: 'gigaVote'; choice: 'play' | 'end'; target?: number }
  | { type: 'emote'; id: string }
  | { type: 'dropVote'; choice: 'end' | 'bot' };

/** `uid` is the sender as the sign-in knows them, never what a message says. A tick has no sender. */
export type RoomCommand = (PlayerCommand & { uid: string }) | { type: 'tick' };

export type RoomError =
  | RoundError
  | 'unknown_command'
  | 'room_closed'
  | 'not_seated'
  | 'game_in_progress'
  | 'room_full'
  | 'not_in_lobby'
  | 'bad_seat'
  | 'seat_taken'
  | 'host_only'
  | 'not_a_bot'
  | 'cannot_kick'
  | 'already_started'
  | 'players_not_ready'
  | 'seats_not_filled'
  | 'need_a_human'
  | 'no_round'
  | 'no_offer'
  | 'nothing_to_continue'
  | 'no_vote_open'
  | 'too_fast'
  | 'cannot_vote'
  | 'nothing_to_reclaim';

/** Kept by the caller: one generator deals and thinks for the whole table. */
export interface RefereeContext {
  rng?: Rng;
}

export type RoomAnswer =
  { ok: true; room: RoomState; noop?: true } | { ok: false; error: RoomError };

/** A command being carried out, on a copy of the room. */
export interface Step {
  room: RoomState;
  now: number;
  rng: Rng;
}

// --- what bots and their talk remember; it never leaves the referee ---

/** An exchange between a person and a bot. */
export interface TalkThread {
  with: SeatIndex;
  bot: SeatIndex;
  depth: number;
  at: number;
}

/** How a seat likes to play. */
export interface PlayProfile {
  mv: number;
  /** Plays with a real choice, and among them: the heaviest, the lightest, a quick one. */
  ch: number;
  hi: number;
  lo: number;
  fs: number;
  /** 1 once the seat was down to one tile this round. */
  one: 0 | 1;
  /** `mv` at the last remark on a habit; by habit in `sd`. */
  hg: number;
  sd: Record<string, number>;
  /** By number: times it was played, and times it could have been. */
  nm: number[];
  no: number[];
}

export interface BotMemory {
  /** By seat, how often it left each number open in earlier rounds, up to 6. */
  exposed?: Record<SeatIndex, number[]>;
  chatAt?: number;
  th?: TalkThread | null;
  /** Lines still to be said, and the last one said, by bag. */
  bag?: Record<string, number[]>;
  lk?: Record<string, number>;
  /** The flavour used last. */
  fl?: { p: number; s: number };
  /** A move that let an opponent go out. */
  gift?: { seat: SeatIndex; to: SeatIndex; n: number } | null;
  /** By "s" and the seat's number. */
  pf?: Record<string, PlayProfile>;
  /** By seat, this round's passes for each open number; `pc` counts them all. */
  pp?: Record<SeatIndex, Record<number, number>>;
  pc?: Record<SeatIndex, number>;
  /** The side that won the last round, and its run. */
  st?: { side: number; n: number };
  gp?: { k: string; b: number };
  dd?: Record<string, 1>;
  gk?: string;
  ok?: string;
  dosh?: string;
}

/** What else a talk event tells the bots, beside its subject. */
export interface TalkOptions {
  force?: 1;
  /** The only seats that may speak. */
  from?: SeatIndex[];
  /** Only the subject may speak. */
  self?: 1;
  fam?: LineFamilyLetter;
  c?: string;
  a?: number;
  b?: number;
  /** Who is spoken to; -1 for nobody. */
  to?: SeatIndex;
  /** Adds what the chosen speaker knows, or keeps it silent with null. */
  mk?: (speaker: SeatIndex) => TalkOptions | null;
  th?: number;
  end?: 1;
}

// --- transports ---

export interface RoomSnapshot {
  pub: PublicRoom;
  hand: PlayerHand;
  now: number;
  offline?: boolean;
}

export type CommandResult = { ok: true } | { ok: false; error: string };

/** The table's screen talks to a referee through this, here or on the server. */
export interface DominoTransport {
  mode: 'local' | 'online';
  createRoom(cfg: TableWishes): Promise<{ roomId: string; code: string; resumed?: boolean }>;
  joinRoom(code: string): Promise<{ roomId: string }>;
  mine?(): Promise<{ roomId: string; code: string } | null>;
  quickMatch?(wishes: Pick<TableConfig, 'mode' | 'botLevel'>): Promise<{ roomId: string }>;
  subscribe(roomId: string, onSnapshot: (snapshot: RoomSnapshot) => void): () => void;
  send(roomId: string, command: PlayerCommand): Promise<CommandResult>;
  presence?(roomId: string, connected: boolean): void;
  setPace?(pace: Pace): void;
  destroy?(): void;
}

// --- the device's record ---

export interface DominoStats {
  games: number;
  gamesWon: number;
  streak: number;
  best: number;
  rounds: number;
  roundsWon: number;
  dominoWins: number;
  blockWins: number;
  insaneWins: number;
  /** When each achievement was earned. */
  ach: Record<string, number>;
}

/** Days are numbers such as 20261219; 0 is never. */
export interface DailyRecord {
  day: number;
  res: 'win' | 'loss' | '';
  streak: number;
  best: number;
  wins: number;
  played: number;
  lastWin: number;
}
