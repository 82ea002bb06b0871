import { DominoMeta } from '../../stats';
import type { DominoTransport } from '../../types';
import { t } from '../texts/i18n';
import type { Shell } from './shell';
import { botsWishes, dailyWishes, onlineWishes } from './tableWishes';

/** The ways to a table. */

const requireOnline = ({ options }: Shell): DominoTransport => {
  if (!options.transport) throw new Error('sign_in_first');
  return options.transport;
};

/**
 * A tap is answered at once: the table is on its way. Somebody who turns back before it comes still gets a seat
 * there, and the others see that they are gone.
 */
const travel = async (
  shell: Shell,
  transport: DominoTransport,
  find: () => Promise<{ roomId: string }>,
): Promise<void> => {
  const { view: from } = shell.state;
  shell.set({ view: 'lobby' });
  const isStillComing = (): boolean => shell.state.view === 'lobby' && !shell.room.roomId;
  try {
    const { roomId } = await find();
    if (isStillComing()) shell.enter(transport, roomId);
    else if (shell.room.roomId !== roomId) transport.presence?.(roomId, false);
  } catch (error) {
    if (isStillComing()) shell.set({ view: from });
    throw error;
  }
};

const startBots = async ({ local, state, enter, room }: Shell): Promise<void> => {
  const { roomId } = await local.createRoom(botsWishes(state.setup));
  enter(local, roomId);
  await room.send({ type: 'start' });
};

export const startDaily = async ({ local, state, enter, room }: Shell): Promise<void> => {
  const day = DominoMeta.dayKey();
  const { roomId } = await local.createRoom(dailyWishes(day, state.setup));
  enter(local, roomId);
  // The table is made while the command runs, and takes the day with it.
  state.daily = day;
  await room.send({ type: 'start' });
};

const createOnline = async (shell: Shell): Promise<void> => {
  const transport = requireOnline(shell);
  await travel(shell, transport, async () => {
    const room = await transport.createRoom(onlineWishes(shell.state.setup));
    if (room.resumed) shell.toast(t('back_in_room'));
    return room;
  });
};

export const startGame = (shell: Shell): Promise<void> =>
  shell.state.kind === 'online' ? createOnline(shell) : startBots(shell);

export const joinRoom = async (shell: Shell, code: string): Promise<void> => {
  const transport = requireOnline(shell);
  await travel(shell, transport, () => transport.joinRoom(code));
  Object.assign(shell.state, { resume: null, invited: '' });
};

export const quickMatch = async (shell: Shell): Promise<void> => {
  const transport = requireOnline(shell);
  const { mode, botLevel } = shell.state.setup;
  const match = await transport.quickMatch?.({ mode, botLevel });
  if (match) shell.enter(transport, match.roomId);
};
