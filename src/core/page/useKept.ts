import { useRef, useState } from 'preact/hooks';
import { readJson, tabStorage, writeText } from '../device/deviceStorage';

/** What somebody writes. It waits in this tab until it is sent, wherever they were led meanwhile. */
export const useKept = <T>(name: string, empty: T) => {
  const key = `trovalo:unsent:${name}`;
  const stored = (): T | null => readJson(key, tabStorage()) as T | null;
  const [value, show] = useState(() => stored() ?? empty);
  const latest = useRef(value);
  const write = (next: (now: T) => T): void => {
    // Whoever has come back meanwhile may have gone on writing.
    latest.current = next(stored() ?? latest.current);
    writeText(key, JSON.stringify(latest.current), tabStorage());
    show(latest.current);
  };
  return [value, write] as const;
};
