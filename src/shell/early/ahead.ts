import { savedUserName } from '../../core/device/currentUser';
import { asksOnce, fetchModule } from '../../core/loading/fetchModule';
import { startAnew } from '../../core/loading/staleGuard';
import { readAhead } from '../../core/pictures/earlyRead';
import { wideScreen } from '../wideScreen';

/**
 * Runs inside the page itself: whatever the first picture needs is fetched and parsed together with the page's first
 * file, and not only after that has run.
 */

/** Addresses of files, filled in by the build. */
declare const APP_FILES: readonly string[];
declare const PAGE_TABLE_FILES: readonly string[];
declare const SIDEBAR_FILES: readonly string[];
declare const SIGN_IN_FILES: readonly string[];

const HOME = /^(#\/?(home)?)?$/;

const fetchAhead = (file: string): void => {
  const isSheet = file.endsWith('.css');
  if (asksOnce && !isSheet) return void fetchModule(file).catch(() => {});
  const link = document.createElement('link');
  link.crossOrigin = '';
  if (isSheet) {
    link.rel = 'preload';
    link.as = 'style';
  } else {
    link.rel = 'modulepreload';
  }
  link.href = file;
  document.head.append(link);
};

if (savedUserName()) {
  readAhead();
  APP_FILES.forEach(fetchAhead);
  if (!HOME.test(location.hash)) PAGE_TABLE_FILES.forEach(fetchAhead);
  if (wideScreen().matches) SIDEBAR_FILES.forEach(fetchAhead);
} else {
  SIGN_IN_FILES.forEach(fetchAhead);
}

const AGAIN_MS = 3000;

/** Without the page's first file, nobody else could begin anew. */
const keepStarting = async (): Promise<void> => {
  if (!(await startAnew())) setTimeout(keepStarting, AGAIN_MS);
};
addEventListener(
  'error',
  ({ target }) => target instanceof HTMLScriptElement && keepStarting(),
  true,
);
