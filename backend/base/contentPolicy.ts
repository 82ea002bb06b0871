import { createHash } from 'node:crypto';

/** What pages may load, run and show, and who may show them in a frame. */

/** The online picture editor, when a deployment has one elsewhere; without it the backend's own is used. */
const PICTURE_EDITOR = originOf(process.env.VITE_PICTURE_EDITOR_URL);

/** What a page of the app may load. `'self'` is this server. */
const APP: Readonly<Record<string, readonly string[]>> = {
  'default-src': ["'self'"],
  // Checked files of the cut-out model run from memory; the hashes of a page's own scripts are added to it.
  'script-src': ["'self'", 'blob:', "'wasm-unsafe-eval'"],
  'worker-src': ["'self'", 'blob:'],
  'style-src': ["'self'", "'unsafe-inline'"],
  'img-src': ["'self'", 'https:', 'data:', 'blob:'],
  'media-src': ["'self'", 'https:', 'data:', 'blob:'],
  'font-src': ["'self'", 'data:'],
  'connect-src': ["'self'", 'https:', 'ws:', 'wss:', 'data:', 'blob:'],
  'frame-src': [
    "'self'",
    'https://www.youtube.com',
    'https://www.youtube-nocookie.com',
    ...PICTURE_EDITOR,
  ],
  'object-src': ["'none'"],
  'base-uri': ["'none'"],
  'form-action': ["'self'"],
};

/** Pages that the backend serves in place of other sites: the app shows them in a frame. */
const PLAYED_FOR_OTHERS = /^\/(embed\/|editor(\/|$))/;

const INLINE_SCRIPT = /<script(?![^>]*\ssrc=)[^>]*>([\s\S]*?)<\/script>/gi;

function originOf(address: string | undefined): string[] {
  return address && URL.canParse(address) ? [new URL(address).origin] : [];
}

const hashesOf = (html: string): string[] =>
  [...html.matchAll(INLINE_SCRIPT)].map(
    ([, script = '']) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`,
  );

/** Records link to pictures by the server's full address, which may not be the browser's `'self'`: hence `own`. */
const policyOf = (own: string, scripts: readonly string[]): Headers =>
  new Headers({
    'Content-Security-Policy': Object.entries({ ...APP, 'frame-ancestors': ["'none'"] })
      .map(([kind, sources]) => [kind, ...sources, ...(kind === 'script-src' ? scripts : [])])
      .map(words => words.join(' ').replace("'self'", `'self' ${own}`))
      .join('; '),
    'X-Frame-Options': 'DENY',
  });

/** The headers of one of the app's pages. */
export const appPageHeaders = (own: string, html: string): Headers => policyOf(own, hashesOf(html));

/** For live reload, whose tools put scripts of their own into the pages. */
export const livePageHeaders = (own: string): Headers => policyOf(own, ["'unsafe-inline'"]);

/** The headers of whatever the backend makes up itself. */
export const madePageHeaders = (path: string): Headers =>
  new Headers({
    'Content-Security-Policy': `frame-ancestors ${PLAYED_FOR_OTHERS.test(path) ? "'self'" : "'none'"}`,
  });
