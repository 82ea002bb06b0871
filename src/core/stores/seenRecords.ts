export const DECIDED = 'Somebody else has just decided about this one.';

interface Stamped {
  ts?: number;
}
type Records<R> = Readonly<Record<string, R | null>>;

const lists = new WeakMap<object, Map<string, Records<Stamped>>>();

const listsOf = (db: object): Map<string, Records<Stamped>> => {
  const known = lists.get(db) ?? new Map<string, Records<Stamped>>();
  lists.set(db, known);
  return known;
};

/** What this page has last read of a list of decisions, so that nobody undoes one that they haven't seen. */
export const seenRecords = <R extends Stamped>(db: object, path: string) => {
  const known = listsOf(db) as Map<string, Records<R>>;
  const note = (key: string, record: R | null): void => {
    const list = known.get(path);
    if (list) known.set(path, { ...list, [key]: record });
  };
  return {
    get: (key: string): R | null => known.get(path)?.[key] ?? null,
    noteAll: (records: Records<R>): void => void known.set(path, records),
    note,
    /** Throws the sentence that the screen shows; whoever has read it may decide again. */
    check: (key: string, stored: R | null): void => {
      const list = known.get(path);
      if (!list || stored?.ts === list[key]?.ts) return;
      note(key, stored);
      throw new Error(DECIDED);
    },
  };
};
