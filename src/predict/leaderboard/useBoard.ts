import { useEffect, useState } from 'preact/hooks';
import { onRecovery } from '../../core/line/lostReads';
import { useLoaded } from '../../core/page/useLoaded';
import { askOpenly } from '../../core/session/server';
import type { BoardStore } from '../../core/stores/boardStore';
import { isBoardOld, MAX_BOARD_ROWS } from '../../domain/picks/board';
import type { BoardRow } from '../../domain/picks/rankUsers';

export interface Board {
  rows: readonly BoardRow[];
  /** When the server built it, ms; 0 if it never did. */
  ts: number;
}

/** A ranking of many players takes its time. */
const REBUILD_MS = 30_000;

/** Asks the server for a new ranking. Answers whether there is one. */
const rebuildBoard = async (): Promise<boolean> => {
  const { body } = await askOpenly('/api/board', { method: 'POST', timeoutMs: REBUILD_MS });
  return body?.ok === true && body.fresh !== true;
};

/** The global ranking: first as stored, then a new one if that is old, and again once a lost line is back. */
export const useBoard = (store: Pick<BoardStore, 'fetchBoard'>) => {
  const [board, setBoard] = useState<Board>();
  const [hasFailed, setFailed] = useState(false);
  const [tries, setTries] = useState(0);
  useEffect(() => {
    let isShown = true;
    let reading: Promise<Board | null> | undefined;
    const show = async (): Promise<number> => {
      reading ??= store
        .fetchBoard()
        .catch(() => null)
        .finally(() => {
          reading = undefined;
        });
      const stored = await reading;
      if (isShown && stored) setBoard(stored);
      if (isShown) setFailed(!stored);
      return stored?.ts ?? 0;
    };
    const refresh = async (): Promise<void> => {
      if (isBoardOld(await show()) && (await rebuildBoard()) && isShown) await show();
    };
    refresh();
    const stopListening = onRecovery(refresh);
    return () => {
      isShown = false;
      stopListening();
    };
  }, [store, tries]);
  const reload = (): void => {
    setFailed(false);
    setTries(tries + 1);
  };
  return { board, hasFailed: hasFailed && !board, reload };
};

interface Ranked {
  rows: readonly BoardRow[];
  /** How many people have a rank. */
  players: number;
}

/** The ranking together with these people, who may be below the part that is stored in one piece. */
export const useBoardWith = (
  store: Pick<BoardStore, 'fetchRest'>,
  board: Board | undefined,
  names: readonly string[],
): Ranked | undefined => {
  const rows = board?.rows ?? [];
  const listed = new Set(rows.map(({ name }) => name));
  const missing = names.filter(name => !listed.has(name)).sort();
  const isCut = rows.length >= MAX_BOARD_ROWS;
  const rest = useLoaded(isCut && (() => store.fetchRest(missing)), [board, missing.join('/')]);
  const isUnknown = isCut && !rest.value && (rest.isLoading || rest.isPartial);
  if (!board || isUnknown) return undefined;
  const { rows: below = [], players = 0 } = rest.value ?? {};
  return { rows: [...rows, ...below], players: Math.max(players, rows.length) };
};
