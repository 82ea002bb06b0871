import type { DbAdapter, Stop } from '../../domain/base/dbAdapter';

/** How long the watch behind a read stays open, ms. */
const OPEN_MS = 5000;

/** Reads a node that somebody else is about to watch: the two share one download, whichever comes first. */
export const readWatched = (db: Pick<DbAdapter, 'subscribe'>, path: string): Promise<unknown> =>
  new Promise((resolve, reject) => {
    let stop: Stop | undefined;
    const end = (): void => stop?.();
    stop = db.subscribe(
      path,
      value => {
        resolve(value);
        setTimeout(end, OPEN_MS);
      },
      error => {
        reject(error);
        end();
      },
    );
  });
