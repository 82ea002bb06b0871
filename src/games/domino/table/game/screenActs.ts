/*
 * Handles the buttons, choices and code field of the screens outside the game. A click goes to its
 * nearest button: inside a segment group it changes one field of the setup, otherwise its act is
 * looked up and run with the shell. Acts either change the state, which draws the next screen, or
 * go through the room or a transport, and then a refusal ends as a toast.
 */
import { seatOf } from '../../roomSeats';
import type { PlayerCommand } from '../../types';
import type { Setup } from '../screens/screenModel';
import { isTutorialSeen } from '../settings/seenOnce';
import { errorText, t } from '../texts/i18n';
import { copyLink, inviteLink, shareLink } from './invite';
import type { Shell } from './shell';
import { joinRoom, quickMatch, startGame } from './starts';

/** What the buttons of the menu, the setup and the lobby do, by their `data-act`. */

const LEAST_CODE = 5;

const chooseBots = (shell: Shell): void => {
  // For a player who hasn't seen the tutorial this waits in the panel as `next` and runs when the
  // tutorial is finished or skipped. Closing the panel in the plain way drops it, and the menu
  // stays.
  const toSetup = (): void => shell.set({ kind: 'bots', view: 'setup' });
  if (isTutorialSeen()) toSetup();
  else shell.set({ panel: { name: 'tutorial', step: 0, next: toSetup } });
};

const resume = (shell: Shell): void => {
  const { resume: room } = shell.state;
  const { transport } = shell.options;
  // Written straight into the state, so nothing is drawn for it alone. The room was read before,
  // because the offer is used up here.
  shell.state.resume = null;
  if (room && transport) shell.enter(transport, room.roomId);
};

const join = (shell: Shell): void => {
  const { code } = shell.state;
  // Four characters, as in AB12, only bring a toast, and no request is sent.
  if (code.length < LEAST_CODE) shell.toast(t('enter_code'));
  else void shell.attempt(() => joinRoom(shell, code));
};

const command = async ({ room, toast }: Shell, sent: PlayerCommand): Promise<void> => {
  const answer = await room.send(sent);
  if (!answer.ok) toast(errorText(answer.error));
};

const turnReady = (shell: Shell): void => {
  const seats = shell.state.snapshot?.pub.seats ?? [];
  // Without a seat of their own `me` is undefined, and the command then asks for `ready: true`.
  const me = seats[seatOf(seats, shell.user.uid)];
  void command(shell, { type: 'ready', ready: !me?.ready });
};

/**
 * Makes one handler per command; the seat comes from the button, so `data-seat="2"` is sent as the
 * number 2.
 */
const onSeat =
  (type: 'sit' | 'addBot' | 'removeBot' | 'kick') =>
  (shell: Shell, { dataset }: HTMLElement): void =>
    void command(shell, { type, seat: Number(dataset.seat) });

const linkOf = ({ state, options }: Shell): [code: string, link: string] => {
  const code = state.snapshot?.pub.code ?? '';
  return [code, inviteLink(code, options.inviteUrl)];
};

const copy = async (shell: Shell): Promise<void> => shell.toast(await copyLink(linkOf(shell)[1]));

type Act = (shell: Shell, button: HTMLElement) => unknown;

const SCREEN_ACTS: Readonly<Record<string, Act>> = {
  bots: chooseBots,
  daily: shell => shell.set({ panel: { name: 'daily' } }),
  stats: shell => shell.set({ panel: { name: 'stats' } }),
  rules: shell => shell.set({ panel: { name: 'settings', atRules: true } }),
  settings: shell => shell.set({ panel: { name: 'settings' } }),
  exit: ({ options }) => options.onExit?.(),

  // Going to the online screen by this button also drops the offer to resume.
  online: shell => shell.set({ resume: null, view: 'online' }),
  resume,
  create: shell => shell.set({ kind: 'online', view: 'setup' }),
  quick: shell => shell.attempt(() => quickMatch(shell)),
  join,
  menu: shell => shell.set({ view: 'menu' }),

  go: shell => shell.attempt(() => startGame(shell)),
  back: shell => shell.set({ view: shell.state.kind === 'online' ? 'online' : 'menu' }),

  ready: turnReady,
  start: shell => command(shell, { type: 'start' }),
  sit: onSeat('sit'),
  addbot: onSeat('addBot'),
  rmbot: onSeat('removeBot'),
  kick: onSeat('kick'),
  copy,
  share: shell => shareLink(...linkOf(shell)),
  leave: ({ askToLeave }) => askToLeave(),
};

/**
 * Attributes hold only text, so this gives setup values their type back: "true" becomes true,
 * "100" becomes 100, and "teams" or "-1" stay text.
 */
const parseChoice = (text = ''): string | number | boolean => {
  if (text === 'true' || text === 'false') return text === 'true';
  return /^\d+$/.test(text) ? Number(text) : text;
};

const choose = ({ state, set }: Shell, field: string, text: string | undefined): void => {
  const setup = { ...state.setup, [field]: parseChoice(text) } as Setup;
  // Runs after every choice, so picking 3 seats while the mode is teams is turned back into 4 as
  // well.
  if (setup.mode === 'teams') setup.seats = 4;
  set({ setup });
};

export const onScreenClick = (shell: Shell, target: Element): void => {
  const button = target.closest<HTMLElement>('button');
  const field = button?.closest<HTMLElement>('[data-seg]')?.dataset.seg;
  if (!button) return;
  // The segment group wins: a button inside one is a choice, even if it has an act too.
  if (field) choose(shell, field, button.dataset.v);
  else SCREEN_ACTS[button.dataset.act ?? '']?.(shell, button);
};

/** Codes consist of capitals and digits only, however they are typed. */
export const onCodeInput = ({ set }: Shell, field: HTMLInputElement): void => {
  const code = field.value.toUpperCase().replace(/[^A-Z0-9]/g, '');
  // Written back so that refused characters vanish as they are typed: "ab-12 c" shows as "AB12C".
  field.value = code;
  set({ code });
};

export const onCodeKey = (shell: Shell, key: string): void => {
  if (key === 'Enter') join(shell);
};
