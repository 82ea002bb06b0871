import type { Plugin } from 'vite';

/**
 * Browsers compile a function when it is first called, on the thread that draws. Nearly all of these files'
 * functions are called for the first picture: told so, a browser compiles them on another thread while it
 * reads the file. Others see a comment.
 */
const HINT = '//# allFunctionsCalledOnLoad\n';

/** `files` matches the names of the chunks. */
export const compiledAhead = (files: RegExp): Plugin => ({
  name: 'compiled-ahead',
  apply: 'build',
  enforce: 'post',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk' && files.test(file.name)) file.code = HINT + file.code;
      }
    },
  },
});
