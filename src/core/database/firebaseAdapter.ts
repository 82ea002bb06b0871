import type { DbAdapter, OnError, OnValue, Stop } from '../../domain/base/dbAdapter';
import { whyFull } from '../../domain/base/fullDisk';
import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { expectAnswer } from '../line/line';
import { inTime } from '../line/lostReads';
import { NO_ANSWER } from '../line/noAnswer';
import { whileHere } from '../line/whileHere';
import { afterFirstPicture } from '../loading/firstPicture';
import { freshImport } from '../loading/staleGuard';
import type { DatabaseClient } from './databaseClient';
import { keepAlive } from './keepAlive';

export { SAVE_TIMEOUT_MS } from '../line/noAnswer';
export { KEEPALIVE_TRIES, keepAlive } from './keepAlive';

const CLOCK_WAIT_MS = 3000;
/** The pause before the client's file is requested again if it didn't arrive. */
const LOAD_AGAIN_MS = 5000;

/** Tells the page that the database refused a change, and passes the error on. */
const reportDenied =
  (path = '', quiet = false) =>
  (error: unknown): never => {
    if (!quiet && isPermissionDenied(error)) {
      const { code } = error as { code?: unknown };
      const detail = {
        path: path.replace(/\/[^/]*$/, '/…').slice(0, 80),
        code: String(code ?? 'PERMISSION_DENIED'),
      };
      try {
        globalThis.dispatchEvent(new CustomEvent('trovalo:denied', { detail }));
      } catch {}
    }
    // Screens show the message as it is; after a transaction, the client has no code either.
    throw Object.assign(error as Error, whyFull(error));
  };

interface WatchedAdapter extends DbAdapter {
  /** Reports each time that the connection to the database comes or goes. */
  watchConnection(onChange: (connected: boolean) => void): void;
  /** Gives up an attempt to connect that hangs, and makes another. */
  connectAnew(): void;
}

/** The database as the app knows it, over a client that is loaded with the first operation. */
export const createDatabaseAdapter = (load: () => Promise<DatabaseClient>): WatchedAdapter => {
  let loading: Promise<DatabaseClient> | null = null;
  let arrive: (client: DatabaseClient) => void = () => {};
  const arrival = new Promise<DatabaseClient>(resolve => {
    arrive = resolve;
  });
  let loaded: DatabaseClient | undefined;
  arrival.then(db => {
    loaded = db;
  });
  const client = (): Promise<DatabaseClient> => {
    loading ??= load().catch(cause => {
      loading = null;
      throw new Error(NO_ANSWER, { cause });
    });
    loading.then(arrive, () => {});
    return loading;
  };

  let retry: ReturnType<typeof setTimeout> | undefined;
  /** Watches wait for the client, however often it has to be requested, as nobody starts them a second time. */
  const patientClient = (): Promise<DatabaseClient> => {
    client().catch(() => {
      clearTimeout(retry);
      retry = setTimeout(patientClient, LOAD_AGAIN_MS);
    });
    return arrival;
  };

  /** How long the change itself may take is up to the client, which makes sure that a late one isn't stored. */
  const save = <T>(change: (db: DatabaseClient) => Promise<T>): Promise<T> =>
    // Once the client is there, the change goes out at once: whoever reads the place right after it sees it.
    expectAnswer(loaded ? change(loaded) : whileHere(patientClient()).then(change));

  const follow = <T>(
    start: (db: DatabaseClient, onNews: (news: T) => void, onCancelled: OnError) => Stop,
    onNews: (news: T) => void,
    onError?: OnError,
  ): Stop =>
    keepAlive((arrived, cancelled) => {
      let detached = false;
      let stop: Stop | undefined;
      let answer = (): void => {};
      void expectAnswer(
        new Promise<void>(resolve => {
          answer = resolve;
        }),
      );
      const tell = (news: T): void => {
        answer();
        arrived();
        onNews(news);
      };
      patientClient().then(db => {
        if (!detached) stop = start(db, tell, cancelled);
      });
      return () => {
        answer();
        detached = true;
        stop?.();
      };
    }, onError);

  const watch = (path: string, onValue: OnValue, onError?: OnError, last?: number): Stop =>
    follow((db, news, cancelled) => db.watch(path, news, cancelled, last), onValue, onError);

  const write: DbAdapter['set'] = (...change) => save(db => db.write(...change));

  let offset = 0;
  let known = false;
  let watchingClock = false;
  let clockWait: Promise<number> | null = null;
  let endClockWait: (() => void) | undefined;

  const watchClock = (): void => {
    if (watchingClock) return;
    watchingClock = true;
    patientClient().then(db =>
      db.watchClock(value => {
        offset = Number(value) || 0;
        known = true;
        endClockWait?.();
      }),
    );
  };

  return {
    get: (path, options) => {
      const answer = expectAnswer(client().then(db => db.read(path)));
      return options?.patient ? answer : inTime(answer);
    },
    set: (path, value, options) =>
      write(path, value, options).catch(reportDenied(path, options?.quiet)),
    createIfAbsent: (path, value) =>
      save(db => db.transact(path, current => (current === null ? value : undefined))).then(
        ({ committed }) => committed,
        reportDenied(),
      ),
    transact: (path, update) => save(db => db.transact(path, update)).catch(reportDenied(path)),
    // Whatever step the connection is lost at, false stays behind.
    setPresence: async (path, on) => {
      const db = await client();
      if (on) await db.writeOnDisconnect(path, false);
      await write(path, on);
      if (!on) await db.cancelOnDisconnect(path);
    },
    leave: (path, value) => {
      // If the server doesn't accept it, the change itself still goes ahead.
      const leaving = client().then(db => db.writeOnDisconnect(path, value));
      leaving.catch(() => {});
      return () => {
        client()
          .then(db => db.cancelOnDisconnect(path))
          .catch(() => {});
      };
    },
    subscribe: watch,
    subscribeLast: (path, count, onValue, onError) => watch(path, onValue, onError, count),
    subscribeChildren: (path, readChild, onChildren, onError) =>
      follow(
        (db, news, cancelled) => db.watchChildren(path, readChild, news, cancelled),
        onChildren,
        onError,
      ),
    clockOffset: () => {
      watchClock();
      return offset;
    },
    clockReady: (waitMs = CLOCK_WAIT_MS) => {
      watchClock();
      if (known) return Promise.resolve(offset);
      clockWait ??= new Promise(resolve => {
        const end = (): void => {
          clearTimeout(timer);
          clockWait = null;
          resolve(offset);
        };
        const timer = setTimeout(end, waitMs);
        endClockWait = end;
      });
      return clockWait;
    },
    clockKnown: () => known,
    watchConnection: onChange => {
      patientClient().then(db => db.watchConnection(onChange));
    },
    connectAnew: () => {
      patientClient().then(db => db.connectAnew());
    },
  };
};

export const firebaseAdapter = createDatabaseAdapter(() =>
  afterFirstPicture()
    .then(() => freshImport(() => import('./databaseClient')))
    .then(module => module.openDatabase()),
);

export const { clockOffset, clockReady, clockKnown } = firebaseAdapter;
