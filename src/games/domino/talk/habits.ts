import { carries, NUMBERS, pipsOf } from '../tiles';
import type { LegalMove, PlayProfile, RoomState, SeatIndex, Tile } from '../types';

/** How a person likes to play, as the bots notice it over a whole evening. */

/** In milliseconds from the start of a turn: whoever plays sooner hasn't stopped to think. */
const QUICK_MS = 1800;

/** Moves between two remarks to one player, and between two on the same habit. */
const PAUSE = { any: 5, same: 12 };

/** What the table remembers of a seat's way to play. */
export const playProfile = ({ botMem }: RoomState, seat: SeatIndex): PlayProfile => {
  botMem.pf ??= {};
  botMem.pf[`s${seat}`] ??= {
    ...{ mv: 0, ch: 0, hi: 0, lo: 0, fs: 0, one: 0, hg: -99, sd: {} },
    nm: NUMBERS.map(() => 0),
    no: NUMBERS.map(() => 0),
  };
  return botMem.pf[`s${seat}`]!;
};

/** Counts what was played against what could have been. */
export const trackHabit = (
  room: RoomState,
  seat: SeatIndex,
  moves: readonly LegalMove[],
  played: Tile,
  now: number,
): PlayProfile => {
  const profile = playProfile(room, seat);
  const choices = [...new Set(moves.map(({ tile }) => tile))];
  profile.mv += 1;
  if (choices.length > 1) {
    profile.ch += 1;
    const pips = choices.map(pipsOf);
    const [lightest, heaviest] = [Math.min(...pips), Math.max(...pips)];
    if (lightest < heaviest) {
      if (pipsOf(played) === heaviest) profile.hi += 1;
      else if (pipsOf(played) === lightest) profile.lo += 1;
    }
    if (room.turnAt !== undefined && now - room.turnAt < QUICK_MS) profile.fs += 1;
    for (const number of NUMBERS) {
      const carrying = choices.filter(tile => carries(tile, number)).length;
      if (!carrying || carrying === choices.length) continue;
      profile.no[number]! += 1;
      if (carries(played, number)) profile.nm[number]! += 1;
    }
  }
  if (room.round?.hands[seat]?.length === 1) profile.one = 1;
  return profile;
};

/** The number that a player can't leave alone. */
const favouriteOf = ({ nm, no }: PlayProfile): number | undefined => {
  const share = (number: number) => nm[number]! / no[number]!;
  return NUMBERS.filter(number => no[number]! >= 6 && share(number) >= 0.9).sort(
    (one, other) => share(other) - share(one) || no[other]! - no[one]! || one - other,
  )[0];
};

/** The habit to speak of now: its category, and the number it is about. */
export const habitRemark = (profile: PlayProfile): { c: string; a?: number } | null => {
  const { mv, hg, sd, ch, hi, lo, fs } = profile;
  if (mv - hg < PAUSE.any) return null;
  const favourite = favouriteOf(profile);
  const habits = [
    { c: 'a', holds: ch >= 5 && hi / ch >= 0.75 },
    { c: 'c', holds: ch >= 5 && lo / ch >= 0.75 },
    { c: 'y', holds: ch >= 6 && fs / ch >= 0.8 },
    { c: 'q', holds: favourite !== undefined, a: favourite },
  ].filter(({ c, holds }) => holds && mv - (sd[c] ?? -PAUSE.same) >= PAUSE.same);
  const habit = habits[mv % habits.length];
  if (!habit) return null;
  const { c, a } = habit;
  return a === undefined ? { c } : { c, a };
};
