import type { ComponentType } from 'preact';
import { Icon } from './Icon';
import type { TableDesk } from './tableState';
import { t } from './texts/i18n';

export type TablePiece = ComponentType<{ desk: TableDesk }>;
/** Something to do for a table at a certain moment. It ends what it starts through `desk.onEnd`. */
type Duty = (desk: TableDesk) => void;

function Leave({ desk }: { desk: TableDesk }) {
  return (
    <header class="dm-bar">
      <nav class="dm-tools">
        <button type="button" class="dm-tool" aria-label={t('leave')} onClick={desk.ctx.leave}>
          <span>
            <Icon name="exit" />
          </span>
        </button>
      </nav>
    </header>
  );
}

const Nothing = (): null => null;

/** The pieces of a table by the place where they stand. */
export const tablePieces: Record<'Frame' | 'Board' | 'Talk' | 'Hand' | 'Over', TablePiece> = {
  /** Score, tools and the other players' seats. */
  Frame: Leave,
  Board: Nothing,
  /** What the player can say, above the hand. */
  Talk: Nothing,
  /** The turn's sentence, its buttons, and the player's own tiles. */
  Hand: Nothing,
  /** Results, votes and panels over the table. */
  Over: Nothing,
};

/** What has its moment in the life of a table, in this order. */
export const tableDuties: Record<'start' | 'events' | 'drawn', Duty[]> = {
  /** Once, when the table stands: keys, clock, size. */
  start: [],
  /** With each update, before anything is drawn: what happened since the last one. */
  events: [],
  /** After each update was drawn: what is measured, flown or counted. */
  drawn: [],
};

export function TableView({ desk }: { desk: TableDesk }) {
  const { Frame, Board, Talk, Hand, Over } = tablePieces;
  return (
    <>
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
