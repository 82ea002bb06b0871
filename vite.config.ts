import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import preact from '@preact/preset-vite';
import { build, defineConfig, type Plugin, type Rolldown } from 'vite';
import { CURRENT_USER_KEY } from './src/core/session/currentUser.ts';
import { THEME_KEY, THEME_PALETTES } from './src/core/themePalettes.ts';

const properties = (palette: Record<string, string>): string =>
  Object.entries(palette)
    .map(([name, value]) => `--${name}:${value}`)
    .join(';');

/** Both palettes stand in the page itself, so that the first paint already wears the chosen theme. */
const themeInPage = (): Plugin => ({
  name: 'theme-in-page',
  transformIndexHtml: html =>
    html.replace(
      '<!-- theme -->',
      `<style>:root{${properties(THEME_PALETTES.dark)}}
:root[data-theme=light]{${properties(THEME_PALETTES.light)}}
html{background:var(--bg)}.splash{position:fixed;inset:0;margin:auto}</style>
    <script>try{if(localStorage.getItem('${THEME_KEY}')==='light')document.documentElement.dataset.theme='light'}catch{}</script>`,
    ),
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

/** What somebody who is signed in here needs next, on every page and on home. */
const AHEAD = {
  app: 'src/shell/signedInApp.ts',
  home: 'src/home/NextMatchHero.tsx',
};

const linkTo = (name: string) =>
  name.endsWith('.css')
    ? { rel: 'preload', as: 'style', href: `/${name}` }
    : { rel: 'modulepreload', href: `/${name}` };

/** Where somebody is signed in, the app's files come along with the entry and not after it has run. */
const appAhead = (): Plugin => ({
  name: 'app-ahead',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {} }) {
      if (!html.includes('<!-- ahead -->')) return html;
      const filesFor = (path: string): string[] => {
        const chunk = Object.values(bundle).find(
          file => file.type === 'chunk' && file.moduleIds.some(id => id.endsWith(path)),
        );
        if (!chunk) this.warn(`${path} is not loaded on demand any more: nothing to send ahead.`);
        return [...withImports(bundle, chunk?.fileName ?? '')].filter(name => !html.includes(name));
      };
      const app = filesFor(AHEAD.app);
      const home = filesFor(AHEAD.home).filter(name => !app.includes(name));
      return html.replace(
        '<!-- ahead -->',
        `<script>try{if(localStorage.getItem('${CURRENT_USER_KEY}'))fixturesAhead=new Promise(d=>{const o=indexedDB.open('trovalo-blobs',1);o.onerror=o.onblocked=()=>d(null);o.onupgradeneeded=()=>o.result.createObjectStore('b');o.onsuccess=()=>{try{const s=o.result.transaction('b').objectStore('b'),r=IDBKeyRange.bound('sub/cache_v2/fixtures/','sub/cache_v2/fixtures0'),k=s.getAllKeys(r),e=s.getAll(r);e.onsuccess=()=>{d([k.result,e.result]);o.result.close()};e.onerror=()=>d(null)}catch{d(null)}}})}catch{}try{if(localStorage.getItem('${CURRENT_USER_KEY}'))for(const link of ${JSON.stringify(app.map(linkTo))}.concat(/^(#\\/?(home)?)?$/.test(location.hash)?${JSON.stringify(home.map(linkTo))}:[]))document.head.append(Object.assign(document.createElement('link'),{crossOrigin:''},link))}catch{}</script>`,
      );
    },
  },
});

/** The first styles and the mark come with the page itself: while it is read, the line would stand idle. */
const stylesInPage = (): Plugin => ({
  name: 'styles-in-page',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle = {} }) {
      if (!html.includes('class="splash"')) return html;
      const logo = readFileSync('public/logo.svg', 'utf8').replace(/\s+/g, ' ');
      return html
        .replace(/<link rel="stylesheet"[^>]*href="\/([^"]+)">/g, (link, name) => {
          const sheet = bundle[name];
          return sheet?.type === 'asset' ? `<style>${sheet.source}</style>` : link;
        })
        .replace(
          '<img class="splash" src="/logo.svg"',
          `<img class="splash" src="data:image/svg+xml,${encodeURIComponent(logo).replaceAll('%20', ' ').replaceAll('%3D', '=').replaceAll('%2F', '/').replaceAll('%3A', ':')}"`,
        );
    },
  },
});

/** `/version.json` tells open pages that a newer build is served; its id is the one built into them. */
const buildVersion = (id: string): Plugin => ({
  name: 'build-version',
  apply: 'build',
  generateBundle() {
    this.emitFile({ type: 'asset', fileName: 'version.json', source: JSON.stringify({ id }) });
  },
});

/** The background worker is one plain script at a fixed address, with nothing shared with the page's files. */
const backgroundWorker = (): Plugin => {
  let outDir = 'dist';
  return {
    name: 'background-worker',
    apply: 'build',
    configResolved(config) {
      outDir = config.build.outDir;
    },
    async closeBundle() {
      await build({
        configFile: false,
        publicDir: false,
        logLevel: 'warn',
        build: {
          outDir,
          emptyOutDir: false,
          rolldownOptions: {
            input: 'worker/main.ts',
            output: { format: 'iife', entryFileNames: 'sw.js' },
          },
        },
      });
    },
  };
};

const newBuildId = (): string => {
  const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string };
  const stamp = createHash('sha256').update(String(Date.now())).digest('hex').slice(0, 8);
  return `${version}-${stamp}`;
};

/** Where the walk through what a signed-in page needs begins, and what it does not pass. */
const HOME_ROOTS = [AHEAD.app, AHEAD.home];
/** What follows the first picture. */
const AFTER_ROOTS = [
  'src/shell/around.tsx',
  'src/home/side.tsx',
  'src/core/laterStores.ts',
  'src/card/effects/CardEffects.tsx',
  'src/predict/QuickPredict.tsx',
  // What a tap needs has to be there before the tap: the server may be gone by then.
  'src/card/effects/lockBurst.ts',
  'src/card/parts/charge.ts',
  'src/effects/sound/eventSounds.ts',
];
const OWN_FILE = /secureSession|databaseClient/;

let reached: { home: Set<string>; after: Set<string> } | undefined;

/** Two files in place of thirty small ones: each costs a place in the queue, its headers and its own dictionary. */
const homeFiles = (id: string, context: Rolldown.ChunkingContext): string | null => {
  const root = id.slice(0, id.indexOf('/src/'));
  const reach = (paths: string[]): Set<string> => {
    const found = new Set<string>();
    const visit = (module: string): void => {
      if (found.has(module) || OWN_FILE.test(module)) return;
      found.add(module);
      for (const next of context.getModuleInfo(module)?.importedIds ?? []) visit(next);
    };
    for (const path of paths) visit(`${root}/${path}`);
    return found;
  };
  reached ??= { home: reach(HOME_ROOTS), after: reach(AFTER_ROOTS) };
  if (reached.home.has(id)) return 'home';
  return reached.after.has(id) ? 'after' : null;
};

export default defineConfig(({ command }) => {
  const buildId = command === 'build' ? newBuildId() : 'dev';
  return {
    plugins: [
      preact(),
      themeInPage(),
      appAhead(),
      stylesInPage(),
      buildVersion(buildId),
      backgroundWorker(),
    ],
    define: { 'import.meta.env.VITE_BUILD_ID': JSON.stringify(buildId) },
    build: {
      target: 'es2022',
      assetsInlineLimit: 2048,
      reportCompressedSize: false,
      rolldownOptions: {
        input: ['index.html', 'terms.html', 'privacy.html'],
        output: {
          codeSplitting: {
            groups: [
              {
                name: 'entry',
                // What starts by itself must not come along with the pages that only share its files.
                test: id => /\.m?[jt]sx?$/.test(id) && !/\/src\/main\.tsx$/.test(id),
                tags: ['$initial'],
                priority: 2,
              },
              {
                name: (id, context) => (homeFiles(id, context) === 'home' ? 'home' : null),
                debugName: 'home',
                test: /\/src\/.*\.tsx?$/,
                priority: 1,
              },
              { name: homeFiles, debugName: 'after', test: /\/src\/.*\.tsx?$/, priority: 0 },
            ],
          },
        },
      },
    },
  };
});
