import { useState } from 'preact/hooks';
import { readText, tabStorage, writeText } from '../device/deviceStorage';

/** What somebody writes. It waits in this tab until it is sent, wherever they were led meanwhile. */
export const useKeptText = (name: string): [text: string, write: (text: string) => void] => {
  const key = `trovalo:unsent:${name}`;
  const [text, show] = useState(() => readText(key, tabStorage()) ?? '');
  const write = (next: string): void => {
    writeText(key, next, tabStorage());
    show(next);
  };
  return [text, write];
};
