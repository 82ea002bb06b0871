import { playTile } from '../round';
import { gameKey } from '../session';
import { carries, NUMBERS, TILES } from '../tiles';
import type { LegalMove, RoomState, RoundState, SeatIndex, TalkOptions } from '../types';
import { botSay } from './botSay';
import {
  chainCount,
  commandNumber,
  otherMoves,
  partnerOf,
  passedNumbers,
  seatsAgainst,
  seededBy,
  sideOf,
} from './tableFacts';

/** What the ends of the chain reveal about the players' hands. */

/** A move that leaves a partner nothing to play, though another would have. */
export const lockmateTalk = (
  room: RoomState,
  before: RoundState,
  mover: SeatIndex,
  move: LegalMove,
  now: number,
): boolean => {
  const { round } = room;
  const partner = partnerOf(before, mover);
  if (partner === undefined || round?.status !== 'playing') return false;
  const missing = passedNumbers(round, partner);
  const locksOut = ({ ends }: RoundState) => ends.every(open => open !== null && missing.has(open));
  if (!locksOut(round)) return false;
  const others = otherMoves(before, mover, move);
  if (others.every(other => locksOut(playTile(before, mover, other, false)))) return false;

  const partnerSpeaks = room.seats[partner]!.bot && (room.seq + mover) % 5 < 3;
  return botSay(room, now, 'lockmate', mover, {
    fam: 'n',
    c: partnerSpeaks ? 'n' : 'm',
    a: round.ends[0]!,
    force: 1,
    from: partnerSpeaks ? [partner] : seatsAgainst(room, sideOf(room, mover)),
  });
};

/** How many keys are kept: those of earlier rounds never match again. */
const MOST_KEYS = 40;

/** Speaks of a number whose last tile, or last but one, has been played. */
export const tableTalk = (
  room: RoomState,
  mover: SeatIndex,
  { tile }: LegalMove,
  now: number,
): boolean => {
  const { round, session, botMem } = room;
  if (!round || !session) return false;
  if (!botMem.dd || Object.keys(botMem.dd).length > MOST_KEYS) botMem.dd = {};
  const told = botMem.dd;
  const say = (kind: 'd' | 'l', number: number, options: TalkOptions): boolean => {
    const key = `${gameKey(session)}:${session.roundNo}:${kind}${number}`;
    if (told[key]) return false;
    told[key] = 1;
    return botSay(room, now, 'table', mover, { fam: 'n', a: number, to: -1, ...options });
  };
  const { chain } = round;
  const dead = new Set(round.ends.filter(open => open !== null && chainCount(chain, open) === 7));
  const nearlyDead = new Set(TILES[tile]!.filter(number => chainCount(chain, number) === 6));
  return (
    [...dead].some(number => say('d', number!, { c: 'h', force: 1 })) ||
    [...nearlyDead].some(number => say('l', number, { c: 'l' }))
  );
};

/** If this many unseen tiles carry a number, the passer must hold some of them. */
const TELLING = 3;

/** The number that a passer most likely holds, as far as the speaker can see. */
const readHand = (round: RoundState, passer: SeatIndex, speaker: SeatIndex): TalkOptions | null => {
  const missing = passedNumbers(round, passer);
  const known = new Set([...round.chain.map(({ t }) => t), ...round.hands[speaker]!]);
  const possible = [...TILES.keys()].filter(
    tile => !known.has(tile) && !TILES[tile]!.some(number => missing.has(number)),
  );
  const counts = NUMBERS.map(number => possible.filter(tile => carries(tile, number)).length);
  const most = Math.max(...counts);
  return most >= TELLING ? { a: counts.indexOf(most) } : null;
};

/** After a person's pass: what they hold, or what they lack. */
export const readsTalk = (room: RoomState, passer: SeatIndex, now: number): boolean => {
  const { round } = room;
  const [left, right] = round?.ends ?? [null, null];
  if (!round || left === null) return false;
  const from = seatsAgainst(room, sideOf(room, passer));
  const rng = seededBy(commandNumber(room) * 3347, (passer + 1) * 211);
  const mk = (speaker: SeatIndex) => readHand(round, passer, speaker);
  if (rng() < 0.5 && botSay(room, now, 'reads', passer, { fam: 'n', c: 'k', from, mk }))
    return true;
  const lacking: TalkOptions = left === right ? { c: 'i', a: left } : { c: 'j', a: left, b: right };
  return botSay(room, now, 'reads', passer, { fam: 'n', ...lacking, from });
};
