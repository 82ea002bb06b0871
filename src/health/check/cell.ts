/*
 * Holds values outside component state: `put` stores one and calls the hearers, which useCell
 * registers for mounted components.
 */
import { useEffect, useState } from 'preact/hooks';

/** A value whose changes only redraw the components that show it. */
export interface Cell<T> {
  value: T;
  readonly hearers: Set<() => void>;
}

export const createCell = <T>(value: T): Cell<T> => ({ value, hearers: new Set() });

export const put = <T>(cell: Cell<T>, value: T): void => {
  cell.value = value;
  for (const hear of cell.hearers) hear();
};

export const useCell = <T>(cell: Cell<T>): T => {
  const [, draw] = useState<T>(cell.value);
  useEffect(() => {
    const hear = (): void => draw(() => cell.value);
    // Catches a value put after the drawing but before this hearer was registered.
    hear();
    cell.hearers.add(hear);
    return () => void cell.hearers.delete(hear);
  }, [cell]);
  return cell.value;
};
