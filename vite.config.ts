import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import preact from '@preact/preset-vite';
import { defineConfig, type Plugin } from 'vite';
import { THEME_KEY, THEME_PALETTES } from './src/core/themePalettes';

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

const newBuildId = (): string => {
  const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string };
  const stamp = createHash('sha256').update(String(Date.now())).digest('hex').slice(0, 8);
  return `${version}-${stamp}`;
};

export default defineConfig(({ command }) => {
  const buildId = command === 'build' ? newBuildId() : 'dev';
  return {
    plugins: [preact(), themeInPage(), buildVersion(buildId)],
    define: { 'import.meta.env.VITE_BUILD_ID': JSON.stringify(buildId) },
    build: {
      target: 'es2022',
      assetsInlineLimit: 2048,
      reportCompressedSize: false,
      rolldownOptions: { input: ['index.html', 'terms.html', 'privacy.html'] },
    },
  };
});
