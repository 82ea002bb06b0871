import { useEffect, useState } from 'preact/hooks';
import type { BoardStore } from '../../core/stores/boardStore';
import { isBoardOld } from '../../domain/board';
import type { BoardRow } from '../../domain/rankUsers';

export interface Board {
  rows: readonly BoardRow[];
  /** When the server built it, ms; 0 when it never did. */
  ts: number;
}

/** Asks the server for a new ranking. Answers whether there is one. */
const rebuildBoard = async (): Promise<boolean> => {
  try {
    const reply = await fetch('/api/board', { method: 'POST' });
    const { ok, fresh } = (await reply.json()) as { ok?: unknown; fresh?: unknown };
    return ok === true && fresh !== true;
  } catch {
    return false;
  }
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
