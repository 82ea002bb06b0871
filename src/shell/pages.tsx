import type { ComponentType } from 'preact';
import { lazyPage } from '../core/loading/lazyPage';
import { loadExtra } from '../core/loading/loadExtra';
import type { Preloadable } from '../core/loading/preloadWhenIdle';
import type { PageProps } from '../core/pageProps';
import { Skeleton } from '../core/ui/Skeleton';
import { FEATURES, type Feature, WARM } from '../domain/app/pages';
import { HomePage } from '../home/HomePage';

export type Page = ComponentType<PageProps> & Preloadable;

export const PAGE_SKELETON = <Skeleton blocks={[120, 220]} label="Loading page" />;

/** These tables name the pages' files, and so are files of their own: a changed page renames its table, not the app. */
const loadPage = async ({ id, adminOnly }: Feature) =>
  adminOnly
    ? (await import('./toolPages')).TOOL_PAGES[id]!()
    : (await import('./mainPages')).MAIN_PAGES[id]!();

/** What draws each page, by its id. */
export const PAGES: Readonly<Record<string, Page>> = {
  ...Object.fromEntries(
    FEATURES.map(feature => [feature.id, lazyPage(() => loadPage(feature), PAGE_SKELETON)]),
  ),
  home: HomePage,
};

/** Undefined for a route that names no page. */
export const pageAt = (route: string): Page | undefined => PAGES[route.split('/', 1)[0] ?? ''];

/** Asks for the page that the app opens with, before the frame is drawn, which would hold it up. */
export const askForPage = async (route: string): Promise<void> => {
  const [id = ''] = route.split('/');
  if (id === 'home') return;
  const table = await loadExtra(() => import('./mainPages'));
  void loadExtra(async () => table?.MAIN_PAGES[id]?.());
};

/** Pages to load while the browser has nothing else to do. */
export const warmPages = (): Page[] => WARM.flatMap(id => PAGES[id] ?? []);

export const featuresModule = { FEATURES, WARM, warmPages };
