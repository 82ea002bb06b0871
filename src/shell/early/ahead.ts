import { readAhead } from '../../core/database/earlyRead';
import { savedUserName } from '../../core/session/currentUser';

/**
 * Runs inside the page itself. Where somebody is signed in, what the first picture needs is fetched and read
 * along with the page's first file, and not after that has run.
 */

/** Addresses of the app's files, written in by the build. */
declare const APP_FILES: readonly string[];

const fetchAhead = (file: string): void => {
  const link = document.createElement('link');
  link.crossOrigin = '';
  if (file.endsWith('.css')) {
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
}
