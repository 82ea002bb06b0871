import { useRef, useState } from 'preact/hooks';
import { readJson, tabStorage, writeText } from '../device/deviceStorage';

/** What somebody is writing. It is kept in this tab until it is sent, wherever they go in the meantime. */
export const useKept = <T>(name: string, empty: T) => {
  const key = `trovalo:unsent:${name}`;
  const stored = (): T | null => readJson(key, tabStorage()) as T | null;
  const [value, show] = useState(() => stored() ?? empty);
  const latest = useRef(value);
  const write = (next: (now: T) => T): void => {
    // Somebody who has left and come back may have gone on writing.
    latest.current = next(stored() ?? latest.current);
    writeText(key, JSON.stringify(latest.current), tabStorage());
    show(latest.current);
  };
  return [value, write] as const;
};
