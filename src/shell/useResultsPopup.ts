import { useEffect, useMemo, useState } from 'preact/hooks';
import { resultsPopupOn } from '../core/deviceSwitches';
import { freshResults, markResultsSeen } from '../domain/recentResults';
import { buildResultRows, type ResultRow } from '../domain/results';
import type { UserRecord } from '../domain/user';
import { loadResultsSeen, saveResultsSeen } from '../predict/recentResultsStore';

const PAUSE_MS = 1600;
const LONG_ABSENCE_MS = 10 * 60_000;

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

/**
 * The results that were settled since the person last looked. Their pop-up opens by itself once a visit,
 * as soon as nothing else is in the way.
 */
export const useResultsPopup = (name: string, user: UserRecord, isBlocked: boolean) => {
  const rows = useMemo(() => buildResultRows(user, {}), [user.predictions, user.bonusPP]);
  const [seen, setSeen] = useState(() => loadResultsSeen(name));
  const fresh = useMemo(() => freshResults(rows, seen), [rows, seen]);
  const [isOpen, setOpen] = useState(false);
  const visit = useVisit();
  const [openedOn, setOpenedOn] = useState(0);

  const open = (): void => {
    setOpenedOn(visit);
    setOpen(true);
  };
  const isDue = fresh.length > 0 && !isOpen && !isBlocked && openedOn !== visit;
  useEffect(() => {
    if (!isDue || !resultsPopupOn()) return;
    const timer = setTimeout(open, PAUSE_MS);
    return () => clearTimeout(timer);
  }, [isDue, visit]);

  const close = (opened: readonly ResultRow[]): void => {
    const next = markResultsSeen(seen, opened, rows);
    saveResultsSeen(name, next);
    setSeen(next);
    setOpen(false);
  };
  return { rows, fresh, isOpen, open, close };
};
