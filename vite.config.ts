import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import preact from '@preact/preset-vite';
import { build, defineConfig, type Plugin, type Rolldown } from 'vite';
import { CURRENT_USER_KEY } from './src/core/currentUser.ts';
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
  home: 'src/predict/home/NextMatchHero.tsx',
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
          file => file.type === 'chunk' && file.facadeModuleId?.endsWith(path),
        );
        if (!chunk) this.warn(`${path} is not loaded on demand any more: nothing to send ahead.`);
        return [...withImports(bundle, chunk?.fileName ?? '')].filter(name => !html.includes(name));
      };
      const app = filesFor(AHEAD.app);
      const home = filesFor(AHEAD.home).filter(name => !app.includes(name));
      return html.replace(
        '<!-- ahead -->',
        `<script>try{if(localStorage.getItem('${CURRENT_USER_KEY}'))for(const link of ${JSON.stringify(app.map(linkTo))}.concat(/^(#\\/?(home)?)?$/.test(location.hash)?${JSON.stringify(home.map(linkTo))}:[]))document.head.append(Object.assign(document.createElement('link'),{crossOrigin:''},link))}catch{}</script>`,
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

export default defineConfig(({ command }) => {
  const buildId = command === 'build' ? newBuildId() : 'dev';
  return {
    plugins: [preact(), themeInPage(), appAhead(), buildVersion(buildId), backgroundWorker()],
    define: { 'import.meta.env.VITE_BUILD_ID': JSON.stringify(buildId) },
    build: {
      target: 'es2022',
      assetsInlineLimit: 2048,
      reportCompressedSize: false,
      rolldownOptions: { input: ['index.html', 'terms.html', 'privacy.html'] },
    },
  };
});
