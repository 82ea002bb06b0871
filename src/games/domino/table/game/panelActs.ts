/*
 * Turns clicks and inputs inside panels into effects, looked up by the name in the element's data
 * attribute. A click is tried first as a switch, which flips a setting and restyles the game, and
 * only then as a panel act, which gets the shell and does its own drawing. An input hands its text
 * to a setter before anything is redrawn, so the drawing shows the new value. A click with an
 * unlisted name does nothing.
 */
import { botLang, pace, replies, talk } from '../settings/choices';
import { gfx } from '../settings/graphics';
import { acc, ctrl, type HandOrder, type PlayBy, type TextSize } from '../settings/records';
import { keepTutorialSeen } from '../settings/seenOnce';
import { DominoAudio } from '../sound/audio';
import { DominoI18n } from '../texts/i18n';
import type { Shell } from './shell';
import { startDaily } from './starts';

/** What the controls of panels do, by their `data-act` and `data-input`. */

export const finishTutorial = ({ state, set }: Shell): void => {
  // Taken out before the panel is cleared, since `set` removes the object that holds it. It runs
  // last, so whatever it opens isn't closed again by the line above.
  const next = state.panel?.name === 'tutorial' ? state.panel.next : undefined;
  keepTutorialSeen();
  set({ panel: null });
  next?.();
};

const turnPage =
  (by: 1 | -1) =>
  ({ state, set }: Shell): void => {
    if (state.panel?.name !== 'tutorial') return;
    // Going back from step 0 gives max(0, -1) = 0. The spread carries `next` along from page to
    // page.
    set({ panel: { ...state.panel, step: Math.max(0, state.panel.step + by) } });
  };

type Act = (shell: Shell) => unknown;

const PANEL_ACTS: Readonly<Record<string, Act>> = {
  closeov: ({ set }) => set({ panel: null }),
  // Opened from here the tutorial has no `next`, so finishing it only closes the panel.
  tutorial: ({ set }) => set({ panel: { name: 'tutorial', step: 0 } }),
  tutnext: turnPage(1),
  tutback: turnPage(-1),
  tutskip: finishTutorial,
  tutgo: finishTutorial,
  dailygo(shell) {
    shell.set({ panel: null });
    return shell.attempt(() => startDaily(shell));
  },
  stay: ({ stay }) => stay(),
  leave_yes: ({ leave }) => leave(),
};

/** Switch a setting on or off. */
const SWITCHES: Readonly<Record<string, () => void>> = {
  mute: () => void DominoAudio.toggleMute(),
  haptics: () => DominoAudio.setHaptics(!DominoAudio.haptics),
  talk: () => talk.set(!talk.on),
  replies: () => replies.set(!replies.on),
  askopen: () => ctrl.set('askopen', !ctrl.askopen),
  magnify: () => ctrl.set('magnify', !ctrl.magnify),
  acccb: () => acc.set('cb', !acc.cb),
  acclefty: () => acc.set('lefty', !acc.lefty),
  acclast: () => acc.set('last', !acc.last),
};

/** Take what was chosen or set. */
const INPUTS: Readonly<Record<string, (value: string, shell: Shell) => void>> = {
  vol(value) {
    // The field counts in percent: 70 becomes 0.7. The clack comes after that, so it is heard at
    // the new volume.
    DominoAudio.setVolume(Number(value) / 100);
    DominoAudio.play('clack');
  },
  pace(value, { local }) {
    pace.set(value);
    // Passes on what the setting holds after the change, not the raw text, to a table that may
    // already be running.
    local.setPace?.(pace.get());
  },
  gfx: value => gfx.set(value),
  handorder: value => ctrl.set('order', value as HandOrder),
  playmode: value => ctrl.set('play', value as PlayBy),
  accsize: value => acc.set('size', value as TextSize),
  botlang: value => botLang.set(value),
  lang: value => void DominoI18n.setLang(value),
};

export const onPanelClick = (shell: Shell, target: Element): void => {
  const act = target.closest<HTMLElement>('[data-act]')?.dataset.act ?? '';
  const turnOver = SWITCHES[act];
  if (turnOver) {
    turnOver();
    shell.restyle();
  } else PANEL_ACTS[act]?.(shell);
};

export const onPanelInput = (shell: Shell, field: HTMLInputElement | HTMLSelectElement): void => {
  const { input = '' } = field.dataset;
  INPUTS[input]?.(field.value, shell);
  // While the volume is being moved, only its own line follows.
  if (input === 'vol') shell.set({});
  else shell.restyle();
};
