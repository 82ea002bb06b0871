import { freshImport } from '../../core/loading/staleGuard';

const tools = new Set<() => Promise<unknown>>();

/**
 * A module that a check needs. All of them are loaded when the page of the checks opens, so that a run finds them
 * even without a connection.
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
  // The list of checks is such a module itself, and brings others.
  if (tools.size > known) await loadTools();
};
