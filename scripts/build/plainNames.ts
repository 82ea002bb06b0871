import type { Plugin } from 'vite';

const MAP = /<script type="importmap">(.*?)<\/script>/s;
const CODE = /-[\w-]{8}(?=\.\w+$)/;

const namesIn = (html: string): Map<string, string> => {
  const { imports = {} } = JSON.parse(MAP.exec(html)?.[1] ?? '{}') as {
    imports?: Record<string, string>;
  };
  const plain = new Map<string, string>();
  for (const path of Object.keys(imports)) {
    const name = path.slice(path.lastIndexOf('/') + 1);
    plain.set(name, name.replace(CODE, ''));
  }
  if (new Set(plain.values()).size === plain.size) return plain;
  throw new Error('Two of the files that keep their names have the same one.');
};

/**
 * Files know each other by names that stay, and the page's import map says what these stand for. The bundler ends
 * them in a code that tells nobody anything: it can't be packed, and the first files hold a hundred of them.
 */
export const plainNames = (): Plugin => ({
  name: 'plain-names',
  apply: 'build',
  enforce: 'post',
  // Browsers keep files for ever by their names, so none may be called like a file of a build without this plugin.
  augmentChunkHash: () => 'plain names',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      const page = bundle['index.html'];
      if (page?.type !== 'asset') return;
      const plain = namesIn(String(page.source));
      if (!plain.size) return;
      const long = new RegExp(
        [...plain.keys()].map(name => name.replace('.', '\\.')).join('|'),
        'g',
      );
      const shorten = (text: string): string => text.replace(long, name => plain.get(name)!);
      page.source = shorten(String(page.source));
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk') file.code = shorten(file.code);
      }
    },
  },
});
