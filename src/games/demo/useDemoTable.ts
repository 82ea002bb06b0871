import { useEffect, useState } from 'preact/hooks';
import { childrenOf } from '../../domain/base/childrenOf';
import type { GameHost } from '../gameHost';

interface DemoTable {
  /** Undefined until it has loaded. */
  count: number | undefined;
  seats: string[] | undefined;
  /** The counter can't be read or changed. */
  hasFailed: boolean;
  raise(): void;
}

/** What everybody at one table shares: a counter, and the names of everybody who has been there. */
export const useDemoTable = ({ db, user }: GameHost, table: string): DemoTable => {
  const [count, setCount] = useState<number>();
  const [seats, setSeats] = useState<string[]>();
  const [hasFailed, setFailed] = useState(false);

  useEffect(() => {
    const base = `tables/${table}`;
    setCount(undefined);
    setSeats(undefined);
    setFailed(false);
    const stops = [
      db.subscribe(
        `${base}/count`,
        value => setCount(Number(value) || 0),
        () => setFailed(true),
      ),
      db.subscribe(
        `${base}/seats`,
        value => setSeats(childrenOf(value).map(([name]) => name)),
        () => {},
      ),
    ];
    // Some names can't be part of a path: their seat stays unmarked.
    db.set(`${base}/seats/${user.name}`, { at: db.now() }, { quiet: true }).catch(() => {});
    return () => {
      for (const stop of stops) stop();
    };
  }, [db, user.name, table]);

  const raise = (): void => {
    setFailed(false);
    db.transact(`tables/${table}/count`, current => (Number(current) || 0) + 1).catch(() =>
      setFailed(true),
    );
  };
  return { count, seats, hasFailed, raise };
};
