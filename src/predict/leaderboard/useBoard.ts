import { useEffect, useState } from 'preact/hooks';
import { askOpenly } from '../../core/server';
import type { BoardStore } from '../../core/stores/boardStore';
import { isBoardOld } from '../../domain/board';
import type { BoardRow } from '../../domain/rankUsers';

export interface Board {
  rows: readonly BoardRow[];
  /** When the server built it, ms; 0 when it never did. */
  ts: number;
}

/** A ranking of many players takes its time. */
const REBUILD_MS = 30_000;

/** Asks the server for a new ranking. Answers whether there is one. */
const rebuildBoard = async (): Promise<boolean> => {
  const { body } = await askOpenly('/api/board', { method: 'POST', timeoutMs: REBUILD_MS });
  return body?.ok === true && body.fresh !== true;
};

/** The global ranking: first as stored, then anew when that one is old. Undefined while it loads. */
export const useBoard = (store: Pick<BoardStore, 'fetchBoard'>): Board | undefined => {
  const [board, setBoard] = useState<Board>();
  useEffect(() => {
    let isShown = true;
    const show = async (): Promise<Board> => {
      const stored = await store.fetchBoard().catch(() => ({ rows: [], ts: 0 }));
      if (isShown) setBoard(stored);
      return stored;
    };
    const refresh = async (): Promise<void> => {
      const { ts } = await show();
      if (isBoardOld(ts) && (await rebuildBoard()) && isShown) await show();
    };
    refresh();
    return () => {
      isShown = false;
    };
  }, [store]);
  return board;
};
