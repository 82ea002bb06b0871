import type { BoardStore } from '../../core/stores/boardStore';
import { Waiting } from '../../core/ui/Waiting';
import type { BoardRow } from '../../domain/picks/rankUsers';
import { Points, RankingList } from './RankingList';
import { type Board, useBoardWith } from './useBoard';

const LISTED = 50;

function Standing({ row, players }: { row: BoardRow | undefined; players: number }) {
  if (!row) {
    return <p class="standing none">Lock a pick and wait for a result: you will appear here.</p>;
  }
  // People who are not among the listed rows keep this line in sight instead.
  return (
    <p class={row.rank > LISTED ? 'standing unlisted' : 'standing'}>
      You are <b class="standing-rank">#{row.rank}</b> of {players} with <Points value={row.pts} />.
    </p>
  );
}

interface Props {
  store: BoardStore;
  board: Board | undefined;
  name: string;
}

/** The global ranking and the person's place in it. */
export function Everyone({ store, board, name }: Props) {
  const ranked = useBoardWith(store, board, [name]);
  if (!board || !ranked) {
    return (
      <Waiting blocks={[64, 190, 58, 58, 58, 58]} label="Loading the ranking" what="the ranking" />
    );
  }
  return (
    <>
      <Standing row={ranked.rows.find(row => row.name === name)} players={ranked.players} />
      <RankingList
        rows={board.rows.slice(0, LISTED)}
        name={name}
        emptyText="Nobody has settled predictions yet."
      />
    </>
  );
}
