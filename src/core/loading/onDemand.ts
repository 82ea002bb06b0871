import type { Stop } from '../../domain/base/dbAdapter';
import { noteLostFile } from '../line/lostReads';
import type { Preloadable } from './preloadWhenIdle';
import { freshImport } from './staleGuard';

type Operation = (...args: never[]) => unknown;

/** Operations whose answer can wait for a file: watches return the way to stop them, all others a promise. */
type Patient<Store> = {
  [Name in keyof Store]: Name extends `subscribe${string}` | `watch${string}`
    ? (...args: never[]) => Stop
    : (...args: never[]) => Promise<unknown>;
};

const isWatch = (name: string): boolean => /^(subscribe|watch)/.test(name);

/** A store whose module arrives with the first operation. `ready` has the operations that must answer at once. */
export const onDemand = <Store extends object, Ready extends Partial<Store> = object>(
  load: () => Promise<Store & Patient<Omit<Store, keyof Ready>>>,
  ready?: Ready,
): Store & Preloadable => {
  let loading: Promise<Store> | undefined;
  const operationOf = async (name: string): Promise<Operation> => {
    loading ??= freshImport(load).catch(error => {
      loading = undefined;
      noteLostFile();
      throw error;
    });
    return ((await loading) as Record<string, Operation>)[name]!;
  };

  const ask =
    (name: string) =>
    async (...args: never[]) =>
      (await operationOf(name))(...args);

  const watch =
    (name: string) =>
    (...args: never[]): Stop => {
      let stop: Stop | undefined;
      let isStopped = false;
      operationOf(name).then(
        start => {
          if (!isStopped) stop = start(...args) as Stop;
        },
        error => {
          const [, onError] = args.filter(arg => typeof arg === 'function') as Operation[];
          if (!isStopped) onError?.(error as never);
        },
      );
      return () => {
        isStopped = true;
        stop?.();
      };
    };

  const preload = (): Promise<void> =>
    operationOf('').then(
      () => {},
      () => {},
    );
  const operations: Record<string, unknown> = { ...ready, preload };
  return new Proxy(operations, {
    get: (_, name) => {
      // A promise that resolves to a store must not mistake the store for another promise.
      if (typeof name !== 'string' || name === 'then') return undefined;
      operations[name] ??= (isWatch(name) ? watch : ask)(name);
      return operations[name];
    },
  }) as Store & Preloadable;
};
