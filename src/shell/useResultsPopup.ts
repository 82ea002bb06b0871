import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { resultsPopupOn } from '../core/device/deviceSwitches';
import { keepSameParts } from '../domain/base/keepSameParts';
import { MINUTE_MS } from '../domain/base/time';
import type { UserRecord } from '../domain/people/user';
import { freshResults, markResultsSeen } from '../domain/picks/recentResults';
import { buildResultRows, type ResultRow } from '../domain/picks/results';
import { loadResultsSeen, saveResultsSeen, watchResultsSeen } from '../predict/recentResultsStore';

const PAUSE_MS = 1600;
const LONG_ABSENCE_MS = 10 * MINUTE_MS;

/** Counts the visits: a new one begins when somebody comes back after more than ten minutes. */
const useVisit = (): number => {
  const [visit, count] = useState(1);
  useEffect(() => {
    let leftAt = 0;
    const onChange = (): void => {
      if (document.hidden) leftAt = Date.now();
      else if (leftAt && Date.now() - leftAt > LONG_ABSENCE_MS) count(before => before + 1);
    };
    document.addEventListener('visibilitychange', onChange);
    return () => document.removeEventListener('visibilitychange', onChange);
  }, []);
  return visit;
};

/** The results that were settled since the person last looked, and their pop-up. */
export const useResultsPopup = (name: string, user: UserRecord) => {
  const held = useRef<readonly ResultRow[]>([]);
  // A tap on an open pick changes no result: the rows stay the same, and what shows them is not drawn again.
  const rows = useMemo(
    () => keepSameParts(held.current, buildResultRows(user, {})),
    [user.predictions, user.bonusPP],
  );
  held.current = rows;
  const [seen, setSeen] = useState(() => loadResultsSeen(name));
  useEffect(() => watchResultsSeen(name, setSeen), [name]);
  const fresh = useMemo(() => freshResults(rows, seen), [rows, seen]);
  const [isOpen, setOpen] = useState(false);
  const visit = useVisit();
  const [openedOn, setOpenedOn] = useState(0);

  const open = (): void => {
    setOpenedOn(visit);
    setOpen(true);
  };
  const close = (opened: readonly ResultRow[]): void => {
    const next = markResultsSeen(seen, opened, rows);
    saveResultsSeen(name, next);
    setSeen(next);
    setOpen(false);
  };
  /** The pop-up opens by itself once a visit. */
  const isDue = fresh.length > 0 && !isOpen && openedOn !== visit && resultsPopupOn();
  return useMemo(
    () => ({ rows, fresh, isDue, isOpen, open, close }),
    [rows, seen, isDue, isOpen, visit],
  );
};

/** Opens the pop-up a moment after its turn has come. */
export const useOpenInTurn = (isTurn: boolean, open: () => void): void => {
  useEffect(() => {
    if (!isTurn) return;
    const timer = setTimeout(open, PAUSE_MS);
    return () => clearTimeout(timer);
  }, [isTurn]);
};
