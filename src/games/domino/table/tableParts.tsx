import type { ComponentType } from 'preact';
import { keepAttention, showTurn } from './board/attention';
import { Board } from './board/Board';
import { startClock } from './board/clock';
import { Frame } from './board/Frame';
import { fetchVotes, Over } from './board/Over';
import { closePanel, listenToButtons } from './board/tableActs';
import { BackStep } from './game/BackSteps';
import { arrangeHand } from './hand/arrange';
import { HandArea } from './hand/HandArea';
import { listenToKeys } from './hand/keys';
import { followEvents, moveNewTiles } from './motion/events';
import type { TableDesk } from './tableState';
import { fetchTalk } from './talk/book';
import { makeRoomForBubbles } from './talk/bubbles';
import { TableTalk } from './talk/TableTalk';

type TablePiece = ComponentType<{ desk: TableDesk }>;
/** Something to do for a table at a certain moment. It ends what it starts through `desk.onEnd`. */
type Duty = (desk: TableDesk) => void;

/** The pieces of a table, by their place in it. */
const tablePieces: Record<'Frame' | 'Board' | 'Talk' | 'Hand' | 'Over', TablePiece> = {
  /** Score, tools and the other players' seats. */
  Frame,
  Board,
  /** What the player can say, above the hand. */
  Talk: TableTalk,
  /** The turn's sentence, its buttons, and the player's own tiles. */
  Hand: HandArea,
  /** Results, votes and panels over the table. */
  Over,
};

/** What is done at each moment in the life of a table, in this order. */
export const tableDuties: Record<'start' | 'events' | 'drawn', Duty[]> = {
  /** Once, when the table has been built: lamp, buttons, keys and clock. */
  start: [keepAttention, listenToButtons, listenToKeys, startClock],
  /** At each update, before anything is drawn: what happened since the last one. */
  events: [fetchTalk, fetchVotes, followEvents, arrangeHand],
  /** After each update has been drawn: what is measured, flown or counted. */
  drawn: [moveNewTiles, makeRoomForBubbles, showTurn],
};

export function TableView({ desk }: { desk: TableDesk }) {
  const { Frame, Board, Talk, Hand, Over } = tablePieces;
  return (
    <>
      {desk.state.panel && <BackStep onBack={() => closePanel(desk)} />}
      <Frame desk={desk} />
      <Board desk={desk} />
      <footer class="dm-foot">
        <Talk desk={desk} />
        <Hand desk={desk} />
      </footer>
      <Over desk={desk} />
    </>
  );
}
