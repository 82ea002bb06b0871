import type { Json } from '../src/domain/base/jsonTree';
import type { Database } from './database/database';
import type { Fixture } from './football/fixture';

/** Where a season is remembered between two starts. */
const ROOT = 'server_private/season';

interface StoredSeason {
  seed: number;
  /** Address under which the pictures were linked at the last start. */
  origin: string;
  fixtures: Fixture[];
}

export const readSeason = (database: Database): StoredSeason | null => {
  const seed = database.read(`${ROOT}/seed`);
  if (typeof seed !== 'number') return null;
  const fixtures = Object.values(database.read(`${ROOT}/fixtures`) ?? {}) as unknown as Fixture[];
  return { seed, origin: String(database.read(`${ROOT}/origin`)), fixtures };
};

export const seedWrite = (seed: number): Record<string, unknown> => ({ [`${ROOT}/seed`]: seed });

export const originWrite = (origin: string): Record<string, unknown> => ({
  [`${ROOT}/origin`]: origin,
});

export const fixtureWrites = (fixtures: readonly Fixture[]): Record<string, unknown> =>
  Object.fromEntries(fixtures.map(fixture => [`${ROOT}/fixtures/${fixture.id}`, fixture]));

/** Every text below a path that begins with the old address, under the new one. */
export const movedLinks = (
  path: string,
  value: Json,
  from: string,
  to: string,
): Record<string, string> => {
  if (typeof value === 'string') {
    return value.startsWith(`${from}/`) ? { [path]: to + value.slice(from.length) } : {};
  }
  if (value === null || typeof value !== 'object') return {};
  return Object.assign(
    {},
    ...Object.entries(value).map(([key, child]) => movedLinks(`${path}/${key}`, child, from, to)),
  );
};
