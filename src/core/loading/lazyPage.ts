import { type ComponentChildren, type ComponentType, type FunctionComponent, h } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { expectAnswer } from '../line/line';
import { fetchServedBuild, isNewBuild, UpdateNeeded } from './newBuild';
import type { Preloadable } from './preloadWhenIdle';
import { freshImport } from './staleGuard';

export type LazyPage<P> = FunctionComponent<P> & Required<Preloadable>;

const NO_LINE_MS = 3000;

/** Tries again and again while the server can't be reached, as then there is nothing wrong with the file. */
const untilThereIsALine = async (
  load: () => Promise<void>,
  isWanted: () => boolean,
): Promise<void> => {
  try {
    await load();
  } catch (error) {
    const served = await fetchServedBuild();
    if (isNewBuild(served)) throw new UpdateNeeded((error as Error).message);
    if (!isWanted()) throw error;
    // The file may have got lost alone, or with a line that is back by now.
    if (served) return load();
    await new Promise(resolve => setTimeout(resolve, NO_LINE_MS));
    await untilThereIsALine(load, isWanted);
  }
};

/**
 * A component whose module is loaded when it is first drawn. It shows `fallback` until then, even while there is no
 * connection, and hands a failed load to the error boundary around it; when it is mounted again, it tries again.
 * The loader returns the component itself, or a module with the component as its default export.
 */
export const lazyPage = <P extends object>(
  load: () => Promise<ComponentType<P> | { default: ComponentType<P> }>,
  fallback: ComponentChildren = null,
): LazyPage<P> => {
  let Page: ComponentType<P> | undefined;
  const fetchPage = async (): Promise<void> => {
    const loaded = await freshImport(load);
    Page = 'default' in loaded ? loaded.default : loaded;
  };

  const Lazy = (props: P) => {
    const [outcome, settle] = useState<{ error?: unknown }>({});
    useLayoutEffect(() => {
      if (Page) return;
      let shown = true;
      const tell = (news: { error?: unknown }): void => {
        if (shown) settle(news);
      };
      const loading = untilThereIsALine(fetchPage, () => shown);
      // If there is a fallback, somebody is waiting for the page, so decoration has to wait for it.
      (fallback ? expectAnswer(loading) : loading).then(
        () => tell({}),
        error => tell({ error }),
      );
      return () => {
        shown = false;
      };
    }, []);
    if ('error' in outcome) throw outcome.error;
    return Page ? h(Page, props) : fallback;
  };

  return Object.assign(Lazy, { preload: () => fetchPage().catch(() => {}) });
};
