import type { Database } from './database';

/** These hold few children, each of them large: they are taken apart one step further down. */
const DEEP_AREAS: readonly string[] = ['app_data/social'];

const childrenOf = ({ keys }: Pick<Database, 'keys'>, path: string): string[] => {
  const names = keys(path);
  return names.length ? names.map(name => `${path}/${name}`) : [path];
};

/**
 * All places below a root such as `app_data` that are small enough to be read in one go. Read as a whole, a few
 * thousand accounts would stop the server for seconds.
 */
export const smallPlaces = (database: Pick<Database, 'keys'>, root: string): string[] =>
  childrenOf(database, root).flatMap(area =>
    childrenOf(database, area).flatMap(record =>
      DEEP_AREAS.includes(area) ? childrenOf(database, record) : [record],
    ),
  );
