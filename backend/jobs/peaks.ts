import { HOUR_MS } from '../../src/domain/base/time';
import type { Database } from '../database/database';

const ROOT = 'server_private/peaks';
const HOURS = 24;

const hourOf = (now: number): number => Math.floor(now / HOUR_MS);
/** Keys that never look like places in a list. */
const keyOf = (hour: number): string => `h${hour}`;

/** Notes the highest number of people connected at once in each hour. */
export const notePeople = async (
  database: Database,
  people: number,
  now: number,
): Promise<void> => {
  const path = `${ROOT}/${keyOf(hourOf(now))}`;
  if (people <= Number(database.read(path))) return;
  const old = database.keys(ROOT).filter(key => key <= keyOf(hourOf(now) - HOURS));
  await database.writeAll({
    ...Object.fromEntries(old.map(key => [`${ROOT}/${key}`, null])),
    [path]: people,
  });
};

export const busiest = (database: Database, now: number): number =>
  Math.max(
    0,
    ...database
      .keys(ROOT)
      .filter(key => key > keyOf(hourOf(now) - HOURS))
      .map(key => Number(database.read(`${ROOT}/${key}`))),
  );
