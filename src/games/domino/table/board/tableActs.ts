/*
 * Handles clicks on the table through one listener, which finds the nearest element with a
 * data-act and looks its name up in ACTS. An act either sends a command to the referee or changes
 * the desk's state and redraws. Components therefore need no click handlers for these buttons,
 * only the right name.
 */
import { groupHandByNumber } from '../../handOrder';
import { GIGA_TARGETS } from '../../session';
import type { PlayerCommand, TableEnd } from '../../types';
import { fullscreen } from '../fullscreen';
import { sendPlay, showHint } from '../hand/plays';
import { DominoAudio } from '../sound/audio';
import type { TableDesk, TablePanel } from '../tableState';
import { fetchPanels } from './panels/openPanel';

/** What the table's buttons do, by their `data-act`. */

type Act = (desk: TableDesk, button: HTMLElement) => void;

/**
 * The answer isn't awaited, because desk.sendCommand itself shows a refusal as a toast.
 */
const send =
  (command: PlayerCommand): Act =>
  desk =>
    void desk.sendCommand(command);

/** Opening one panel closes the others. */
const toggle =
  (panel: TablePanel): Act =>
  ({ state, draw }) => {
    // state.panel holds a single name, so setting one replaces another, and the same button
    // pressed twice closes its panel.
    state.panel = state.panel === panel ? null : panel;
    draw();
  };

const read =
  (panel: 'tracker' | 'names'): Act =>
  (desk, button) => {
    toggle(panel)(desk, button);
    // Runs after the toggle in both directions, so on closing too.
    void fetchPanels(desk);
  };

export const toggleMute = (desk: TableDesk): void => {
  DominoAudio.toggleMute();
  desk.draw();
};

export const closePanel = ({ state, draw }: TableDesk): void => {
  state.panel = null;
  draw();
};

/** A lit end takes the chosen tile, or the one in the hint. */
const playAtEnd: Act = (desk, button) => {
  const { selectedTile, hintMove } = desk.state;
  // The player's own choice goes before the hint. Tile 0 is a valid index, hence ?? and the test
  // against undefined.
  const tile = selectedTile ?? hintMove?.tile;
  if (tile !== undefined) void sendPlay(desk, { tile, end: button.dataset.end as TableEnd });
};

const sortHand: Act = ({ state, draw }) => {
  // Only the order is stored; the hand itself stays as the referee sent it.
  state.handOrder = groupHandByNumber(state.hand);
  DominoAudio.play('click');
  draw();
};

const voteForGiga: Act = (desk, button) => {
  const chosen = button
    .closest('.dm-panel')
    ?.querySelector<HTMLElement>('[data-v][aria-pressed=true]');
  // The target is read from the pressed button in the same panel, as text, and turned into a
  // number. With none pressed it is the short one.
  const target = Number(chosen?.dataset.v ?? GIGA_TARGETS.short);
  void desk.sendCommand({ type: 'gigaVote', choice: 'play', target });
};

const ACTS: Readonly<Record<string, Act>> = {
  draw: send({ type: 'draw' }),
  pass: send({ type: 'pass' }),
  lead: send({ type: 'lead' }),
  take: send({ type: 'take' }),
  nooffer: send({ type: 'nooffer' }),
  continue: send({ type: 'continue' }),
  playgiga: voteForGiga,
  skipgiga: send({ type: 'gigaVote', choice: 'end' }),
  dropbot: send({ type: 'dropVote', choice: 'bot' }),
  dropend: send({ type: 'dropVote', choice: 'end' }),
  leave: desk => desk.ctx.leave(),
  settings: desk => desk.ctx.openSettings(),
  mute: toggleMute,
  fullscreen,
  tracker: read('tracker'),
  names: read('names'),
  emotes: toggle('emotes'),
  say: toggle('say'),
  closepanel: closePanel,
  hint: showHint,
  sort: sortHand,
  end: playAtEnd,
};

/** One listener for all buttons. A touch beside a panel closes it. */
export const listenToButtons = (desk: TableDesk): void => {
  desk.nodes.table!.addEventListener('click', event => {
    const target = event.target as Element;
    const button = target.closest<HTMLElement>('[data-act]');
    // Without a button the name is empty. Object.hasOwn keeps inherited names such as "toString"
    // from being taken for an act.
    const act = button?.dataset.act ?? '';
    if (button && Object.hasOwn(ACTS, act)) ACTS[act]!(desk, button);
    else if (target.matches('.dm-overlay') && desk.state.panel) closePanel(desk);
  });
};
