import { tickPlan } from '../../roomClock';
import type { CommandResult, PublicRoom } from '../../types';

/** Spreads the ticks of players who aren't their owner, so that they don't all come at once. */
const SPREAD_MS = 800;
/** After a tick that didn't get through, or changed nothing. */
const AGAIN_MS = 3_000;

interface Table {
  uid: string;
  /** The referee's time. */
  now(): number;
  sendTick(): Promise<CommandResult>;
}

/** Sends an online table's ticks, and again whenever one got lost or came too early. */
export const createTicks = ({ uid, now, sendTick }: Table) => {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let room: PublicRoom | null = null;

  const stop = (): void => {
    clearTimeout(timer);
    room = null;
  };

  const plan = (atLeast = 0): void => {
    clearTimeout(timer);
    const next = tickPlan(room, uid, now());
    if (!next) return;
    const spread = next.mine ? 0 : Math.random() * SPREAD_MS;
    timer = setTimeout(tick, Math.max(atLeast, next.delay + spread));
  };

  const tick = async (): Promise<void> => {
    const before = room;
    await sendTick();
    // News may have come first, and with it another plan.
    if (room && room === before) plan(AGAIN_MS);
  };

  return {
    /** To be called with every record of the table. */
    follow(pub: PublicRoom): void {
      room = pub;
      plan();
    },
    stop,
  };
};
