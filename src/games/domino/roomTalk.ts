import { isActive, isHuman } from './roomSeats';
import { legalMoves } from './round';
import { gameKey } from './session';
import {
  blockTalk,
  botSay,
  gapTalk,
  giftTalk,
  habitRemark,
  lockmateTalk,
  noteGift,
  readsTalk,
  sayWhy,
  tableTalk,
  threadReply,
  trackHabit,
} from './talk/director';
import { seatsAgainst, sideOf } from './talk/tableFacts';
import { BLANK_DOUBLE, DOUBLE_SIX, isDouble, TILES } from './tiles';
import { T } from './timings';
import type {
  LegalMove,
  PlayProfile,
  RoomState,
  RoundAction,
  RoundResult,
  RoundState,
  SeatIndex,
  SessionState,
  Step,
  Tile,
} from './types';

/**
 * The moments at which the referee lets the bots speak. The order counts: after a move, one remark
 * keeps the later ones from being tried.
 */

/** Fewer pips left in a losing hand are not worth a remark. */
const MANY_PIPS = 19;

const isTalking = (room: RoomState): boolean => room.cfg.banter !== 'off';

const roundKey = (session: SessionState): string => `${gameKey(session)}:${session.roundNo}`;

/** Before every deal: what was counted for one round starts afresh. */
export const resetRoundTalk = ({ botMem, session }: RoomState): void => {
  for (const profile of Object.values(botMem.pf ?? {})) profile.one = 0;
  botMem.pp = {};
  botMem.pc = {};
  if (session?.firstRound) delete botMem.st;
};

export const talkOfDeal = ({ room, now }: Step, round: RoundState, session: SessionState): void => {
  const { botMem } = room;
  if (!isTalking(room)) {
    if (session.roundNo === 1 && session.gameNo === 1) botSay(room, now, 'start', -1);
    return;
  }
  if (!session.firstRound) {
    botSay(room, now, 'roundStart', -1, { force: 1 });
    return;
  }
  let said = false;
  if (round.mustPlay !== null && isDouble(round.mustPlay)) {
    const [a] = TILES[round.mustPlay]!;
    const from = seatsAgainst(room, sideOf(room, round.starter));
    said = botSay(room, now, 'dosh', round.starter, { fam: 'n', c: 'o', a, force: 1, from });
    if (said) botMem.dosh = roundKey(session);
  }
  if (botMem.gk === gameKey(session)) return;
  botMem.gk = gameKey(session);
  if (!said) botSay(room, now, 'start', -1, { force: 1 });
};

/** What a person who is about to play could choose from: a later remark may judge it. */
export const choicesToJudge = (
  room: RoomState,
  round: RoundState,
  seat: SeatIndex,
  action: RoundAction,
): LegalMove[] | null =>
  isTalking(room) && action.type === 'play' && isActive(room.seats[seat])
    ? legalMoves(round, seat)
    : null;

/** Called once the move counts, but before its event is written. */
export const talkBeforeMove = (
  { room, now }: Step,
  before: RoundState,
  seat: SeatIndex,
  move: LegalMove | null,
): void => {
  if (!isTalking(room)) return;
  if (move) noteGift(room, before, seat, move);
  const waited = now - (room.turnAt ?? now);
  if (isHuman(room.seats[seat]) && waited > T.slow) botSay(room, now, 'slow', seat);
};

/** The double six that opens a game, unless it was already greeted at the deal. */
const talkOfOpener = (
  { room, now }: Step,
  before: RoundState,
  seat: SeatIndex,
  tile: Tile,
): boolean => {
  const { botMem, session } = room;
  if (!session?.firstRound || before.chain.length || tile !== DOUBLE_SIX) return false;
  if (botMem.ok === gameKey(session) || botMem.dosh === roundKey(session)) return false;
  botMem.ok = gameKey(session);
  const from = seatsAgainst(room, sideOf(room, seat));
  return botSay(room, now, 'opener', seat, { force: 1, from });
};

const talkOfHabit = ({ room, now }: Step, seat: SeatIndex, profile: PlayProfile): boolean => {
  const habit = habitRemark(profile);
  if (!habit || !botSay(room, now, 'habit', seat, habit)) return false;
  profile.sd[habit.c] = profile.mv;
  profile.hg = profile.mv;
  return true;
};

export const talkOfPlay = (
  step: Step,
  before: RoundState,
  after: RoundState,
  seat: SeatIndex,
  move: LegalMove,
  choices: LegalMove[] | null,
): void => {
  const { room, now } = step;
  const talking = isTalking(room);
  const { tile } = move;
  const profile = choices && trackHabit(room, seat, choices, tile, now);
  if (after.status !== 'playing') return;

  const doubleEvent = tile === BLANK_DOUBLE && talking ? 'blank' : 'double';
  const remarks = [
    () => talking && talkOfOpener(step, before, seat, tile),
    () => after.hands[seat]!.length === 1 && botSay(room, now, 'last', seat),
    () => isDouble(tile) && botSay(room, now, doubleEvent, seat),
    () => choices !== null && lockmateTalk(room, before, seat, move, now),
    () => profile !== null && talkOfHabit(step, seat, profile),
    () => talking && room.seats[seat]!.bot && sayWhy(room, before, seat, move, now),
    () => talking && tableTalk(room, seat, move, now),
  ];
  remarks.some(remark => remark());
};

export const talkOfDraw = ({ room, now }: Step, seat: SeatIndex): void => {
  if (isTalking(room)) botSay(room, now, 'draw', seat);
};

/** The number that a seat keeps passing on, once it has done so twice. */
const repeatedPass = ({ botMem }: RoomState, seat: SeatIndex, ends: readonly number[]) => {
  botMem.pp ??= {};
  botMem.pp[seat] ??= {};
  const passes = botMem.pp[seat]!;
  const numbers = [...new Set(ends)];
  for (const number of numbers) passes[number] = (passes[number] ?? 0) + 1;
  return numbers.findLast(number => passes[number]! >= 2);
};

export const talkOfPass = ({ room, now }: Step, before: RoundState, seat: SeatIndex): void => {
  const { botMem } = room;
  let said = false;
  if (isTalking(room)) {
    const ends = before.ends.filter(end => end !== null);
    const a = repeatedPass(room, seat, ends);
    if (a !== undefined) botSay(room, now, 'pattern', seat, { a });
    if (isActive(room.seats[seat])) {
      botMem.pc ??= {};
      const count = (botMem.pc[seat] ?? 0) + 1;
      botMem.pc[seat] = count;
      const counted = count >= 3 && count % 2 === 1;
      said =
        (counted && botSay(room, now, 'passn', seat, { force: 1, a: count })) ||
        readsTalk(room, seat, now);
    }
  }
  if (!said) botSay(room, now, 'pass', seat);
};

/** A loser's hand is worth a remark when a person let it get there. */
const losingPeople = (room: RoomState, { side, totals, hands }: RoundResult): SeatIndex[] =>
  [...totals.keys()].filter(
    seat =>
      isActive(room.seats[seat]) && room.round?.teamOf[seat] !== side && hands[seat]!.length > 0,
  );

export const talkOfRoundEnd = ({ room, now }: Step, result: RoundResult): void => {
  const { botMem } = room;
  const { winner, side, totals } = result;
  if (isTalking(room)) {
    if (!giftTalk(room, now, result)) blockTalk(room, now, result);
    if (winner !== null && side !== null) {
      const losers = losingPeople(room, result);
      const choked = losers.find(seat => botMem.pf?.[`s${seat}`]?.one);
      if (choked !== undefined) botSay(room, now, 'choke', choked);

      const run = botMem.st?.side === side ? botMem.st.n + 1 : 1;
      botMem.st = { side, n: run };
      if (run >= 2) botSay(room, now, 'streak', winner, { a: run });

      const most = Math.max(...losers.map(seat => totals[seat]!));
      const stuck = losers.find(seat => totals[seat] === most);
      if (stuck !== undefined && most > MANY_PIPS) botSay(room, now, 'stuck', stuck, { a: most });
    }
    gapTalk(room, now);
  }
  if (winner !== null) botSay(room, now, 'roundWin', winner);
};

export const talkOfGameEnd = ({ room, now }: Step): void => {
  const winners = room.session?.winnerSide ?? -1;
  const first = room.round?.teamOf.indexOf(winners) ?? -1;
  if (first >= 0) botSay(room, now, 'gameWin', first);
};

export const talkOfEmote = ({ room, now }: Step, seat: SeatIndex, id: string): void => {
  if (!isTalking(room) || room.phase === 'lobby') return;
  if (!threadReply(room, now, seat, id)) botSay(room, now, 'reply', seat);
};
