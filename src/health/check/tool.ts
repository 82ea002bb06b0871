import { freshImport } from '../../core/loading/staleGuard';

const tools = new Set<() => Promise<unknown>>();

/**
 * A module that a check loads on demand. All of them arrive when the page of the check opens: without a
 * connection, a run finds them there.
 */
export const tool = <T>(load: () => Promise<T>): (() => Promise<T>) => {
  let module: Promise<T> | undefined;
  const fetchModule = (): Promise<T> => {
    module ??= freshImport(load).catch(error => {
      module = undefined;
      throw error;
    });
    return module;
  };
  tools.add(fetchModule);
  return fetchModule;
};

export const loadTools = async (): Promise<void> => {
  const known = tools.size;
  await Promise.allSettled([...tools].map(load => load()));
  // The checks are one themselves, and bring others.
  if (tools.size > known) await loadTools();
};
