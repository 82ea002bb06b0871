import type { Plugin } from 'vite';

const FIRST_FUNCTION = /(?:=>|^(?:export )?(?:default )?function .*\)) \{$/m;

/** Builds a release in which this source file has changed, somewhere in what it does. */
export const oneWordMore = (file: string): Plugin => ({
  name: 'one-word-more',
  transform: (code, id) =>
    id.endsWith(file)
      ? code.replace(FIRST_FUNCTION, start => `${start}\nglobalThis.word = 'new';`)
      : null,
});
