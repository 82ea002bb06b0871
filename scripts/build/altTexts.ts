import type { Plugin } from 'vite';

const WITH_ALT_TEXT = /(content:\s*"[^"]*")\s*\/\s*"[^"]*"/g;

/**
 * Safari before 17.4 drops a `content` that says how it is read aloud, and with it every tick and arrow. It gets
 * the sign alone.
 */
export const altTexts = (): Plugin => ({
  name: 'alt-texts',
  enforce: 'pre',
  transform: {
    filter: { id: /\.css$/ },
    handler: code => code.replace(WITH_ALT_TEXT, '$1; $&'),
  },
});
