import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import preact from '@preact/preset-vite';
import { build, defineConfig, type Plugin } from 'vite';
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
    plugins: [preact(), themeInPage(), buildVersion(buildId), backgroundWorker()],
    define: { 'import.meta.env.VITE_BUILD_ID': JSON.stringify(buildId) },
    build: {
      target: 'es2022',
      assetsInlineLimit: 2048,
      reportCompressedSize: false,
      rolldownOptions: { input: ['index.html', 'terms.html', 'privacy.html'] },
    },
  };
});
