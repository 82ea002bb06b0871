import { randomBytes } from 'node:crypto';
import type { Json } from '../src/domain/base/jsonTree';
import type { Database } from './database/database';
import type { Fixture } from './football/fixture';
import type { Secret } from './football/football';

/** Where a season is remembered between two starts. */
const ROOT = 'server_private/season';
/** The matches of each season, by its number. */
const LISTS = `${ROOT}/lists`;

interface StoredSeason {
  seed: number;
  /** The server's address in the pictures' links since the last start. */
  origin: string;
  /** Empty when an earlier version kept another calendar. */
  fixtures: Fixture[];
}

export const readSeason = (database: Database): StoredSeason | null => {
  const seed = database.read(`${ROOT}/seed`);
  if (typeof seed !== 'number') return null;
  const fixtures = database
    .keys(LISTS)
    .flatMap(season => Object.values(database.read(`${LISTS}/${season}`) ?? {}));
  return {
    seed,
    origin: String(database.read(`${ROOT}/origin`)),
    fixtures: fixtures as unknown as Fixture[],
  };
};

export const readSecret = (database: Database): Secret | undefined =>
  (database.read(`${ROOT}/secret`) ?? undefined) as Secret | undefined;

/** The first season that is made from now on: new rules begin with it, and seasons under way go on as they began. */
const nextMade = (fixtures: readonly Fixture[]): number =>
  Math.max(0, ...fixtures.map(({ season }) => season)) + 1;

export const makeSecret = async (
  database: Database,
  fixtures: readonly Fixture[],
): Promise<Secret> => {
  const secret = { key: randomBytes(32).toString('hex'), from: nextMade(fixtures) };
  await database.write(`${ROOT}/secret`, secret);
  return secret;
};

/** The first season in which substitutes stay on once they have come on. */
export const staysOnFrom = async (
  database: Database,
  fixtures: readonly Fixture[],
): Promise<number> => {
  const path = `${ROOT}/staysOnFrom`;
  const stored = database.read(path);
  if (typeof stored === 'number') return stored;
  const from = nextMade(fixtures);
  await database.write(path, from);
  return from;
};

export const seedWrite = (seed: number): Record<string, unknown> => ({ [`${ROOT}/seed`]: seed });

export const originWrite = (origin: string): Record<string, unknown> => ({
  [`${ROOT}/origin`]: origin,
});

/** A whole season at once. */
export const listWrite = (fixtures: readonly Fixture[]): Record<string, unknown> => ({
  [`${LISTS}/${fixtures[0]!.season}`]: Object.fromEntries(
    fixtures.map(fixture => [fixture.id, fixture]),
  ),
});

export const fixtureWrites = (fixtures: readonly Fixture[]): Record<string, unknown> =>
  Object.fromEntries(
    fixtures.map(fixture => [`${LISTS}/${fixture.season}/${fixture.id}`, fixture]),
  );

/** Every text below a path that begins with the old address, changed to the new one. */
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
