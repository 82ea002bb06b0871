import type { Plugin } from 'vite';

/** Builds a release in which this source file has changed. */
export const oneWordMore = (file: string): Plugin => ({
  name: 'one-word-more',
  transform: (code, id) => (id.endsWith(file) ? `${code}\nglobalThis.word = 'new';` : null),
});
