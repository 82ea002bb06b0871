/*
 * Chooses who speaks and to whom after a blocked round or at a wide gap in the scores, and leaves
 * the wording to botSay. blockTalk keeps nothing between calls, while gapTalk remembers in botMem
 * how far the lead had grown at its last remark. Both return whether something was said.
 */
import { gameKey } from '../session';
import { BLANK_DOUBLE } from '../tiles';
import type { RoomState, RoundResult, SeatIndex } from '../types';
import { botSay } from './botSay';
import { activeAmong, botsAmong, seatsAgainst, seatsOf } from './tableFacts';

/** What bots have to say about a blocked table, and about a long lead. */

export const blockTalk = (room: RoomState, now: number, result: RoundResult): boolean => {
  const { type, tie, side, hands } = result;
  if (type !== 'blocked' || tie || side === null) return false;
  const winners = seatsOf(room, side);
  const losers = seatsAgainst(room, side);
  const [winningBots, losingBots] = [botsAmong(room, winners), botsAmong(room, losers)];
  /** To a person if there is one. */
  const say = (
    event: 'blockWhite' | 'blockWin' | 'blockLose',
    from: SeatIndex[],
    to: SeatIndex[],
  ) => botSay(room, now, event, activeAmong(room, to) ?? to[0]!, { force: 1, from });

  const holders = losingBots.filter(seat => hands[seat]!.includes(BLANK_DOUBLE));
  if (holders.length) return say('blockWhite', holders, winners);
  // If both sides have bots, an even command number lets the winners speak and an odd one the
  // losers.
  if (winningBots.length && (!losingBots.length || room.seq % 2 === 0)) {
    return say('blockWin', winningBots, losers);
  }
  return losingBots.length > 0 && say('blockLose', losingBots, winners);
};

/** Points that are worth a remark, and by how many more the lead must grow for the next one. */
const LEAD = { least: 90, step: 45 };

export const gapTalk = (room: RoomState, now: number): boolean => {
  const { session, round, botMem } = room;
  if (!session?.scores.length || !round || session.winnerSide !== null) return false;
  const key = gameKey(session);
  // A new game has another key, so its remarks start afresh.
  if (botMem.gp?.k !== key) botMem.gp = { k: key, b: 0 };

  const { scores } = session;
  const leader = scores.indexOf(Math.max(...scores));
  const lead = scores[leader]! - Math.max(...scores.filter((_, side) => side !== leader));
  // Leads of 90 to 134 are band 2 and 135 to 179 band 3. A lead that shrinks and grows back within
  // a band already used stays silent.
  const band = Math.floor(lead / LEAD.step);
  if (lead < LEAD.least || band <= botMem.gp.b) return false;

  const from = botsAmong(room, seatsOf(room, leader));
  const listener = activeAmong(room, seatsAgainst(room, leader));
  if (!from.length || listener === undefined) return false;
  const said = botSay(room, now, 'gap', listener, { from, a: lead });
  // The band is noted only after a remark was made, so a silenced one can be tried again.
  if (said) botMem.gp.b = band;
  return said;
};
