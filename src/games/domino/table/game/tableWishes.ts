import { dailyTable } from '../../daily';
import type { TableWishes } from '../../types';
import type { Setup } from '../screens/screenModel';
import { pace } from '../settings/choices';
import { ctrl } from '../settings/records';

/** The tables that can be started, in the form in which the referee takes them. */

const BOTS_TURN_SECONDS = 45;

const seatsOf = ({ mode, seats }: Setup): number => (mode === 'teams' ? 4 : seats);

/** How this device likes its games against bots. */
const ownWishes = (): TableWishes => ({
  isPrivate: true,
  pace: pace.get(),
  offerOpen: ctrl.askopen,
});

export const botsWishes = (setup: Setup): TableWishes => ({
  mode: setup.mode,
  seats: seatsOf(setup),
  botLevel: setup.botLevel,
  direction: setup.direction,
  banter: setup.banter,
  fillBots: true,
  turnSeconds: BOTS_TURN_SECONDS,
  ...ownWishes(),
});

export const dailyWishes = (day: number, { banter }: Setup): TableWishes => ({
  ...dailyTable(day),
  banter,
  ...ownWishes(),
});

export const onlineWishes = (setup: Setup): TableWishes => ({
  ...setup,
  seats: seatsOf(setup),
  isPrivate: true,
});
