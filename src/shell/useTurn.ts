import { useRef } from 'preact/hooks';
import { type Turn, type Turns, whoseTurn } from './turns';
import { useQuiet } from './useQuiet';

/** Which of the windows and strips that are due may be there now. */
export const useTurn = (
  due: Readonly<Partial<Record<Turn, boolean>>>,
  isScreenFilled: boolean,
): Turns => {
  const open = useRef<Turns>({ over: null, strip: null });
  const isQuiet = useQuiet(Boolean(due.news || due.results));
  const wanted = (Object.keys(due) as Turn[]).filter(turn => due[turn]);
  open.current = whoseTurn({ due: wanted, open: open.current, isScreenFilled, isQuiet });
  return open.current;
};
