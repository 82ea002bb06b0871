import { useCallback, useState } from 'preact/hooks';

type Kept = Readonly<Record<string, unknown>>;

const keptNow = (): Kept => (history.state as { kept?: Kept } | null)?.kept ?? {};

const keep = (kept: Kept | undefined): void => history.replaceState({ ...history.state, kept }, '');

/**
 * State that belongs to one visit of a page, such as its open tab: people who come back to the page with
 * "Back" find it as it was, and a new visit starts afresh.
 */
export const useVisitState = <T>(key: string, initial: T): [T, (value: T) => void] => {
  const [value, show] = useState<T>(() => {
    const kept = keptNow();
    return key in kept ? (kept[key] as T) : initial;
  });
  const set = useCallback((next: T): void => {
    keep({ ...keptNow(), [key]: next });
    show(() => next);
  }, []);
  return [value, set];
};

interface Entry {
  /** The app was opened here (`moves.ts`). */
  isFirst?: boolean;
  /** It lies over the page's own entry. */
  isOver?: boolean;
  /** The windows that are open on it have entries of their own. */
  level?: { windows: number };
}

/** Opens something over the page that "Back" closes. */
export const openOver = (key: string, value: unknown): void => {
  const entry: Entry = { ...history.state, kept: { ...keptNow(), [key]: value }, isOver: true };
  history.pushState(entry, '');
};

const entryHere = (): Entry => history.state ?? {};

const leaveEntry = (): void => history.go(-1 - (entryHere().level?.windows ?? 0));

/** Closes that as "Back" would, and answers whether there was anything. */
export const closeOver = (): boolean => {
  const { isOver = false } = entryHere();
  if (isOver) leaveEntry();
  return isOver;
};

/** Goes to the page before this one, or to another if the app was opened here. */
export const goBack = (otherwise: string): void => {
  if (entryHere().isFirst) location.hash = `#/${otherwise}`;
  else leaveEntry();
};

/** Makes the page start afresh. */
export const forgetVisit = (): void => keep(undefined);
