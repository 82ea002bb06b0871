import { render } from 'preact';
import { LocalTransport } from '../../localTransport';
import { seatOf } from '../../roomSeats';
import type { RoomSnapshot } from '../../types';
import type { createTable } from '../createTable';
import { injectStyles } from '../look/injectStyles';
import { createExtra } from '../motion/extra';
import { LeavePanel } from '../panels/LeavePanel';
import { FIRST_SETUP } from '../screens/screenModel';
import { botLang, pace } from '../settings/choices';
import { gfx } from '../settings/graphics';
import { acc } from '../settings/records';
import type { TableHandle } from '../tableState';
import { DominoI18n, errorText, fetchTexts, t } from '../texts/i18n';
import { PictureDefs } from '../tiles/TilePicture';
import { showToast } from '../toast';
import { BackSteps } from './BackSteps';
import { countLeft, countWon, keepWon, stillCounts } from './dailyTry';
import { invitedTo } from './invite';
import type { DominoMountOptions, MountedGame, TellHost } from './mountOptions';
import { finishTutorial, onPanelClick, onPanelInput } from './panelActs';
import { createRoomSession } from './roomSession';
import { OpenPanels, Screen } from './Screen';
import { onCodeInput, onCodeKey, onScreenClick } from './screenActs';
import type { Shell, ShellState } from './shell';
import { joinRoom } from './starts';

export { fetchEndShow } from '../motion/endShow';

const PLAYER = { uid: 'guest', name: 'Player', avatar: '' };
/** Whoever sees the menu has no use for a table yet. It follows at once. */
const tableFile = createExtra(() => import('../createTable'));
export const fetchTable = tableFile.fetch;
const FETCH_AGAIN_MS = 2000;
/** Phases in which leaving costs an online player the seat. */
const IN_PLAY = ['playing', 'roundEnd', 'gigaVote'];

/** The game's own element, with three layers: the screens, what lies over them, and on top the last question. */
const buildRoot = (el: HTMLElement) => {
  if (getComputedStyle(el).position === 'static') el.style.position = 'relative';
  const root = document.createElement('div');
  root.className = 'dm-root';
  render(<PictureDefs />, root);
  const [screen, panel, question] = Array.from({ length: 3 }, () => document.createElement('div'));
  screen!.tabIndex = -1;
  root.append(screen!, panel!, question!);
  el.append(root);
  return { root, screen: screen!, panel: panel!, question: question! };
};

/** Await this before mounting the game, so that its first words are in the player's language. */
export const fetchWords = (lang = DominoI18n.lang): Promise<boolean> =>
  fetchTexts(lang, botLang.eff);

const codeOf = (error: unknown): string => {
  const { code, message } = (error ?? {}) as { code?: string; message?: string };
  return String(code || message || error);
};

/** Puts the game into an element of any page. */
export const mount = (el: HTMLElement, options: DominoMountOptions = {}): MountedGame => {
  if (options.lang) DominoI18n.setLang(options.lang);
  injectStyles();
  const layers = buildRoot(el);
  const { root } = layers;
  const user = { ...PLAYER, ...options.user };
  const local = LocalTransport(user);
  let table: TableHandle | null = null;
  let isGone = false;

  const tellHost: TellHost = (name, data) => {
    try {
      options.onEvent?.(name, data);
    } catch (error) {
      // A host's fault must not cost the player their game.
      console.error(error);
    }
  };

  const state: ShellState = {
    view: 'menu',
    kind: 'bots',
    setup: FIRST_SETUP,
    code: '',
    resume: null,
    snapshot: null,
    daily: 0,
    panel: null,
    isLeaving: false,
    follow: null,
    invited: '',
  };

  let shownView = state.view;
  const draw = (): void => {
    if (isGone) return;
    const { view, panel, isLeaving } = state;
    // The button that led here is removed, and keyboards and screen readers would start over at the top of the page.
    if (view !== shownView) layers.screen.focus({ preventScroll: true });
    shownView = view;
    root.dir = DominoI18n.rtl ? 'rtl' : 'ltr';
    root.lang = DominoI18n.lang;
    root.dataset.view = view;
    root.toggleAttribute('data-lost', view === 'lobby' && Boolean(state.snapshot?.offline));
    root.style.setProperty('--pace', String(pace.factor()));
    acc.apply(root);
    // The keyboard stays inside a dialog. Afterwards, what it covered can take the focus back.
    const isCovered = Boolean(panel) || isLeaving;
    layers.screen.inert = isCovered;
    layers.panel.inert = isLeaving;
    root.querySelector('.dm-table')?.toggleAttribute('inert', isCovered);
    render(<Screen shell={shell} />, layers.screen);
    render(<OpenPanels shell={shell} />, layers.panel);
    render(
      <>
        {isLeaving && (
          <LeavePanel isOnline={room.mode === 'online'} isDaily={stillCounts(state.daily)} />
        )}
        <BackSteps shell={shell} />
      </>,
      layers.question,
    );
  };

  const followLanguage = async (): Promise<void> => {
    if ((await fetchWords()) && !isGone) shell.restyle();
  };

  const endTable = (): void => {
    table?.destroy();
    table = null;
  };
  const closeRoom = (): void => {
    room.close();
    endTable();
    Object.assign(state, { snapshot: null, daily: 0, isLeaving: false, follow: null });
  };

  const openTable = (create: typeof createTable): TableHandle =>
    create(root, {
      user,
      mode: room.mode ?? 'local',
      hints: room.mode === 'local',
      skew: room.skew,
      send: room.send,
      leave: shell.askToLeave,
      openSettings: () => shell.set({ panel: { name: 'settings' } }),
      onEvent: tellHost,
      roomId: room.roomId,
      daily: state.daily,
    });

  const hasSeat = (snapshot: RoomSnapshot | null): boolean =>
    snapshot !== null && seatOf(snapshot.pub.seats, user.uid) >= 0;

  const onSnapshot = (snapshot: RoomSnapshot): void => {
    const { phase, round, code, session } = snapshot.pub;
    if (state.daily && session?.winnerSide === 0) keepWon(state.daily);
    const isSentAway = phase === 'lobby' && hasSeat(state.snapshot) && !hasSeat(snapshot);
    state.snapshot = snapshot;
    if (phase === 'closed' && !round) {
      closeRoom();
      shell.toast(t('room_closed'));
      shell.set({ view: 'menu' });
    } else if (isSentAway) {
      // By the host, or by the server after a long absence. The code is filled in, ready for another try.
      closeRoom();
      shell.toast(errorText('not_in_room'));
      shell.set({ view: 'menu', code });
    } else if (phase === 'lobby') {
      endTable();
      shell.set({ view: 'lobby' });
    } else if (table || tableFile.here) {
      if (!table) {
        shell.set({ view: 'game' });
        table = openTable(tableFile.here!.createTable);
      }
      table.update(snapshot);
    } else void awaitTable(snapshot);
  };

  /** For somebody who is quicker than the table's file. Without a connection it is asked for again and again. */
  const awaitTable = async (snapshot: RoomSnapshot): Promise<void> => {
    const file = await tableFile.fetch();
    if (!file) await new Promise(resolve => setTimeout(resolve, FETCH_AGAIN_MS));
    if (!isGone && state.snapshot === snapshot) onSnapshot(snapshot);
  };

  const room = createRoomSession({ uid: user.uid, tellHost, onSnapshot });

  const shell: Shell = {
    options,
    user,
    state,
    room,
    local,
    set(change) {
      Object.assign(state, change);
      draw();
    },
    enter(transport, roomId) {
      closeRoom();
      shell.set({ view: 'lobby' });
      room.open(transport, roomId);
    },
    restyle() {
      draw();
      table?.repaint();
      void followLanguage();
    },
    toast: text => showToast(root, text),
    async attempt(action) {
      try {
        await action();
      } catch (error) {
        if (isGone) return;
        const code = codeOf(error);
        shell.toast(errorText(code));
        if (code !== 'already_in_room') return;
        const mine = await options.transport?.mine?.().catch(() => null);
        // They get to the new table once they have left that one.
        if (mine) shell.set({ resume: mine, view: 'online', invited: state.code });
      }
    },
    askToLeave() {
      const phase = state.snapshot?.pub.phase ?? '';
      const isCostly = room.mode === 'online' && state.view === 'game' && IN_PLAY.includes(phase);
      if (isCostly) shell.set({ isLeaving: true });
      else shell.leave();
    },
    leadAway(follow) {
      const { phase, session } = state.snapshot?.pub ?? {};
      // The daily challenge is a single game.
      const isOver = phase === 'closed' || (state.daily > 0 && session?.winnerSide != null);
      if (follow && room.mode === 'online') {
        // The seat stays the player's.
        follow();
      } else if (isOver) {
        shell.leave();
        follow?.();
      } else shell.set({ isLeaving: true, follow: follow ?? null });
    },
    stay: () => shell.set({ isLeaving: false, follow: null }),
    leave() {
      const { follow } = state;
      // Whoever leaves before the table has come hasn't seen a tile.
      const daily = table ? state.daily : 0;
      const isOnline = room.mode === 'online';
      const invited = isOnline && state.invited;
      const hasLeft = isOnline && room.send({ type: 'leave' }).catch(() => {});
      closeRoom();
      const outcome = countLeft(daily);
      if (outcome) shell.toast(t(outcome));
      shell.set({ view: 'menu', invited: '' });
      options.onLeave?.();
      follow?.();
      if (!invited) return;
      void shell.attempt(async () => {
        await hasLeft;
        await joinRoom(shell, invited);
      });
    },
    stepOut() {
      const { roomId } = room;
      const { code = '' } = state.snapshot?.pub ?? {};
      room.stepOut();
      closeRoom();
      shell.set({ view: 'online', resume: roomId ? { roomId, code } : null });
    },
  };

  const onEscape = ({ key }: KeyboardEvent): void => {
    if (key !== 'Escape') return;
    if (state.isLeaving) shell.stay();
    else if (state.panel?.name === 'tutorial') finishTutorial(shell);
    else if (state.panel) shell.set({ panel: null });
  };
  document.addEventListener('keydown', onEscape);
  const stopGraphics = gfx.onChange(() => table?.repaint());

  layers.screen.addEventListener('click', event => onScreenClick(shell, event.target as Element));
  layers.screen.addEventListener('input', event =>
    onCodeInput(shell, event.target as HTMLInputElement),
  );
  layers.screen.addEventListener('keydown', event => {
    if (event.target instanceof HTMLInputElement) onCodeKey(shell, event.key);
  });
  for (const layer of [layers.panel, layers.question]) {
    layer.addEventListener('click', event => onPanelClick(shell, event.target as Element));
    layer.addEventListener('input', event => onPanelInput(shell, event.target as HTMLInputElement));
  }

  countWon();
  const invited = options.transport && (options.initialRoom || invitedTo());
  if (invited) {
    state.code = invited.toUpperCase();
    void shell.attempt(() => joinRoom(shell, state.code));
  } else draw();
  void followLanguage();

  return {
    openSettings: () => shell.set({ panel: { name: 'settings' } }),
    setLang(lang) {
      DominoI18n.setLang(lang);
      shell.restyle();
    },
    destroy() {
      room.end();
      endTable();
      isGone = true;
      // A table that is still on its way isn't opened any more.
      state.view = 'menu';
      local.destroy?.();
      stopGraphics();
      document.removeEventListener('keydown', onEscape);
      for (const layer of [layers.screen, layers.panel, layers.question]) render(null, layer);
      root.remove();
    },
  };
};
