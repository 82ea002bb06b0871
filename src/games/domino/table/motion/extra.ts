import { loadExtra } from '../../../../core/loading/loadExtra';

/** A module that a table can do without: it is loaded when it is first wanted, and then stays. */
export const createExtra = <Module>(load: () => Promise<Module>) => {
  let module: Module | null = null;
  let loading: Promise<Module | null> | undefined;
  return {
    /** Null until it has loaded. */
    get here(): Module | null {
      return module;
    },
    fetch(): Promise<Module | null> {
      loading ??= loadExtra(load).then(loaded => {
        module = loaded;
        // The next one who asks tries again.
        if (!loaded) loading = undefined;
        return loaded;
      });
      return loading;
    },
  };
};
