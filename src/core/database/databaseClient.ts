import {
  type Database,
  type DataSnapshot,
  forceWebSockets,
  get,
  getDatabase,
  goOffline,
  goOnline,
  limitToLast,
  onChildAdded,
  onChildChanged,
  onChildRemoved,
  onDisconnect,
  onValue,
  orderByKey,
  query,
  ref,
  runTransaction,
  set,
} from '@firebase/database';
import type { DbAdapter, OnError, OnValue, Stop } from '../../domain/base/dbAdapter';
import { roundTrip } from '../../domain/base/jsonTree';
import { authClient } from './authClient';
import { backendApp } from './backendApp';
import { withSureWrites } from './sureWrites';

export type Update = (current: unknown) => unknown;

/** The parts of the database's client that the adapter needs. */
export interface DatabaseClient {
  read(path: string): Promise<unknown>;
  write: DbAdapter['set'];
  /** An update that changes the node whatever it holds can be `blind`: it is sent without reading the node first. */
  transact(
    path: string,
    update: Update,
    blind?: boolean,
  ): Promise<{ committed: boolean; value: unknown }>;
  /** With `last`, only the children with the highest keys. */
  watch(path: string, onValue: OnValue, onCancelled: OnError, last?: number): Stop;
  /** As the adapter's `subscribeChildren`. */
  watchChildren<T>(
    path: string,
    readChild: (value: unknown) => T | null,
    onChildren: (children: Record<string, T>) => void,
    onCancelled: OnError,
  ): Stop;
  /** Leaves a write with the server, which carries it out when the connection is lost. */
  writeOnDisconnect(path: string, value: unknown): Promise<void>;
  cancelOnDisconnect(path: string): Promise<void>;
  /** Server time minus device time, in ms. */
  watchClock(onOffset: OnValue): Stop;
  watchConnection(onChange: (connected: boolean) => void): Stop;
  /** Gives up the current attempt to connect, and makes another. */
  connectAnew(): void;
}

/** Longest pause between two attempts to connect. */
const RECONNECT_MS = 15_000;

export const databaseClient = (database: Database): DatabaseClient => {
  let lastAttempt = 0;
  const watch: DatabaseClient['watch'] = (path, onNews, onCancelled, last) => {
    const node = ref(database, path);
    const target = last === undefined ? node : query(node, orderByKey(), limitToLast(last));
    let isOn = true;
    const stop = onValue(target, snapshot => isOn && onNews(snapshot.val()), onCancelled);
    // If a watch ended while the client hands out the result of a read, it would stay open with the server, and the
    // next watch of the same place would fail.
    return () => {
      isOn = false;
      queueMicrotask(stop);
    };
  };

  const watchChildren = <T>(
    path: string,
    readChild: (value: unknown) => T | null,
    onChildren: (children: Record<string, T>) => void,
    onCancelled: OnError,
  ): Stop => {
    const node = ref(database, path);
    const children = new Map<string, T>();
    const put = (snapshot: DataSnapshot): void => {
      const child = readChild(snapshot.val());
      if (child === null) children.delete(snapshot.key!);
      else children.set(snapshot.key!, child);
    };
    const stops = [
      onChildAdded(node, put),
      onChildChanged(node, put),
      onChildRemoved(node, ({ key }) => void children.delete(key!)),
      // This comes after the children. The snapshot of all of them is never read, as that is what takes the time.
      onValue(node, () => onChildren(Object.fromEntries(children)), onCancelled),
    ];
    return () => {
      for (const stop of stops) stop();
    };
  };

  const transact: DatabaseClient['transact'] = async (path, update, blind) => {
    // The client treats a node that it hasn't seen as empty. An update that leaves an empty
    // node alone would then end without checking what is stored, so the value is fetched first.
    let stop: Stop | undefined;
    const first = new Promise<void>(resolve => {
      stop = watch(
        path,
        () => resolve(),
        () => resolve(),
      );
    });
    if (!blind) await first;
    let failure: { error: unknown } | undefined;
    try {
      const { committed, snapshot } = await runTransaction(ref(database, path), current => {
        try {
          const next = update(current);
          return next === undefined ? undefined : roundTrip(next);
        } catch (error) {
          // If it were thrown inside the client, it would get lost, and the transaction would hang.
          failure = { error };
          return undefined;
        }
      });
      if (failure) throw failure.error;
      return { committed, value: snapshot.val() };
    } finally {
      stop?.();
    }
  };

  return {
    read: async path => (await get(ref(database, path))).val(),
    // The client refuses records with undefined fields; the round trip leaves them out.
    write: async (path, value) => set(ref(database, path), roundTrip(value)),
    transact,
    watch,
    watchChildren,
    writeOnDisconnect: async (path, value) => onDisconnect(ref(database, path)).set(value),
    cancelOnDisconnect: async path => onDisconnect(ref(database, path)).cancel(),
    watchClock: onOffset => watch('.info/serverTimeOffset', onOffset, () => {}),
    watchConnection: onChange =>
      watch(
        '.info/connected',
        connected => onChange(connected === true),
        () => {},
      ),
    connectAnew: () => {
      if (Date.now() - lastAttempt < RECONNECT_MS) return;
      lastAttempt = Date.now();
      goOffline(database);
      goOnline(database);
    },
  };
};

/** After a few breaks in a row, the client on its own would wait up to five minutes to reconnect. */
const keepConnecting = (database: Database): void => {
  let timer: ReturnType<typeof setInterval> | undefined;
  onValue(ref(database, '.info/connected'), snapshot => {
    clearInterval(timer);
    if (snapshot.val() !== true) timer = setInterval(() => goOnline(database), RECONNECT_MS);
  });
};

/** Without the sign-in client, the database would first connect as nobody, and refuse requests. */
const prepareSignIn = (): void => {
  try {
    authClient();
  } catch {
    // It doesn't work on this device, but the database still shows what everybody may see.
  }
};

export const openDatabase = (): DatabaseClient => {
  prepareSignIn();
  // After one failed attempt the client would switch to long polling and never come back.
  forceWebSockets();
  const database = getDatabase(backendApp());
  keepConnecting(database);
  return withSureWrites(databaseClient(database));
};
