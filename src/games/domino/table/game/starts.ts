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
  const { roomId, resumed } = await transport.createRoom(onlineWishes(shell.state.setup));
  if (resumed) shell.toast(t('back_in_room'));
  shell.enter(transport, roomId);
};

export const startGame = (shell: Shell): Promise<void> =>
  shell.state.kind === 'online' ? createOnline(shell) : startBots(shell);

export const joinRoom = async (shell: Shell, code: string): Promise<void> => {
  const transport = requireOnline(shell);
  const { roomId } = await transport.joinRoom(code);
  shell.state.resume = null;
  shell.enter(transport, roomId);
};

export const quickMatch = async (shell: Shell): Promise<void> => {
  const transport = requireOnline(shell);
  const { mode, botLevel } = shell.state.setup;
  const match = await transport.quickMatch?.({ mode, botLevel });
  if (match) shell.enter(transport, match.roomId);
};
