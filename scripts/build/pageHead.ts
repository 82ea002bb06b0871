import { readFileSync } from 'node:fs';
import { build, type Plugin, type Rolldown } from 'vite';
import { THEME_PALETTES } from '../../src/core/look/themePalettes.ts';

/** What the pages carry in themselves, so that they can be seen before any other file has arrived. */

/** A source file and all that it imports, as a script inside the page. */
const scriptOf = async (entry: string, define: Record<string, unknown> = {}): Promise<string> => {
  const texts = Object.entries(define).map(([name, value]) => [name, JSON.stringify(value)]);
  const built = await build({
    configFile: false,
    publicDir: false,
    logLevel: 'warn',
    define: Object.fromEntries(texts),
    build: {
      write: false,
      target: 'es2022',
      rolldownOptions: { input: entry, output: { format: 'iife' } },
    },
  });
  const [{ output }] = [built].flat() as [Rolldown.RolldownOutput];
  return `<script>${output[0].code.trim()}</script>`;
};

const properties = (palette: Readonly<Record<string, string>>): string =>
  Object.entries(palette)
    .map(([name, value]) => `--${name}:${value}`)
    .join(';');

const PALETTES = `<style>
:root{${properties(THEME_PALETTES.dark)}}
:root[data-theme=light]{${properties(THEME_PALETTES.light)}}
html{background:var(--bg)}
.splash{position:fixed;inset:0;margin:auto}
</style>`;

/** Both palettes are in the page itself, so that the first paint already wears the chosen theme. */
export const themeInPage = (): Plugin => ({
  name: 'theme-in-page',
  transformIndexHtml: async html =>
    html.replace('<!-- theme -->', PALETTES + (await scriptOf('src/shell/early/theme.ts'))),
});

/** A built file and all that it imports, style sheets included. */
const withImports = (
  bundle: Rolldown.OutputBundle,
  name: string,
  found = new Set<string>(),
): Set<string> => {
  const file = bundle[name];
  if (file?.type !== 'chunk' || found.has(name)) return found;
  found.add(name);
  for (const sheet of file.viteMetadata?.importedCss ?? []) found.add(sheet);
  for (const other of file.imports) withImports(bundle, other, found);
  return found;
};

const FIRST_MODULE = /<script type="module".*?<\/script>/;

/**
 * The page's own script asks for the files of the first picture along with the page's first one. `modules`
 * holds the source files that begin it, by the name under which the script knows the files they were built to.
 */
export const filesAhead = (modules: Readonly<Record<string, readonly string[]>>): Plugin => ({
  name: 'files-ahead',
  transformIndexHtml: {
    order: 'post',
    async handler(html, { bundle = {} }) {
      if (!html.includes('id="root"')) return html;
      const chunks = Object.values(bundle).filter(file => file.type === 'chunk');
      const filesOf = (paths: readonly string[]): string[] => {
        const files = paths.flatMap(path => {
          const chunk = chunks.find(({ moduleIds }) => moduleIds.some(id => id.endsWith(path)));
          return [...withImports(bundle, chunk?.fileName ?? '')];
        });
        const sizeOf = (name: string): number => {
          const file = bundle[name];
          return (file?.type === 'chunk' ? file.code : file?.source)?.length ?? 0;
        };
        // Browsers keep six lines to a server. The small ones are soon done, and leave theirs to the others.
        return [...new Set(files)]
          .filter(name => !html.includes(name))
          .sort((a, b) => sizeOf(a) - sizeOf(b))
          .map(name => `/${name}`);
      };
      const lists = Object.entries(modules).map(([name, paths]) => [name, filesOf(paths)]);
      const script = await scriptOf('src/shell/early/ahead.ts', Object.fromEntries(lists));
      // Some browsers accept no import map once a module is asked for, and the page's comes before this tag.
      return html.replace(FIRST_MODULE, tag => tag + script);
    },
  },
});

const MODULES = /\s*<script[^>]* type="(?:module|importmap)".*?<\/script>/g;

/** Pages that are only read, like the terms, share the app's styles, but don't need its script. */
export const noScriptForReaders = (): Plugin => ({
  name: 'no-script-for-readers',
  apply: 'build',
  enforce: 'post',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (!file.fileName.endsWith('.html') || file.type !== 'asset') continue;
        const html = String(file.source);
        if (!html.includes('id="root"')) file.source = html.replace(MODULES, '');
      }
    },
  },
});

const SHEET = /<link rel="stylesheet"[^>]*href="\/([^"]+)">/g;

/** In the page itself, the mark costs a tenth of what a picture file does. */
const logo = (): string => readFileSync('public/logo.svg', 'utf8').replace(/\s*\n\s*/g, '');

const drawnLogo = (): string =>
  logo().replace('<svg ', '<svg class="splash" width="72" height="72" aria-hidden="true" ');
const SPLASH = /<img class="splash"[^>]*>/;

/** Browsers fetch the tab's icon before the first picture has what it needs. */
const iconInPage = (): string =>
  `<link rel="icon" href='data:image/svg+xml,${logo().replaceAll('#', '%23')}'`;
const ICON = /<link rel="icon" href="[^"]*"/;

/**
 * A module that needs the page's sheet looks for this link before it fetches it. Written into the page, browsers
 * would fetch it while they read on, switched off or not.
 */
const sheetIsThere = (name: string): string =>
  `<script>{let l=document.createElement('link');l.disabled=true;l.rel='stylesheet';l.href='/${name}';document.head.append(l)}</script>`;

/** The first styles and the mark come with the page itself: while it is read, the line would stand idle. */
export const stylesInPage = (): Plugin => ({
  name: 'styles-in-page',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {} }) {
      if (!html.includes('class="splash"')) return html;
      return html
        .replace(SHEET, (link, name) => {
          const sheet = bundle[name];
          return sheet?.type === 'asset'
            ? `<style>${sheet.source}</style>${sheetIsThere(name)}`
            : link;
        })
        .replace(SPLASH, drawnLogo())
        .replace(ICON, iconInPage());
    },
  },
});
