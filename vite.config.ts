import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import preact from '@preact/preset-vite';
import { defineConfig, type Plugin } from 'vite';
import { altTexts } from './scripts/build/altTexts.ts';
import { backgroundWorker } from './scripts/build/backgroundWorker.ts';
import {
  chunkGroups,
  FIRST_PICTURE,
  filesAlong,
  KEPT_NAMES,
  PAGE_TABLE,
  SIDEBAR,
  SIGN_IN,
} from './scripts/build/chunks.ts';
import { compiledAhead } from './scripts/build/compiledAhead.ts';
import { filesFirst } from './scripts/build/filesFirst.ts';
import { packTexts } from './scripts/build/packTexts.ts';
import {
  filesAhead,
  noScriptForReaders,
  stylesInPage,
  themeInPage,
} from './scripts/build/pageHead.ts';
import { plainNames } from './scripts/build/plainNames.ts';
import { socketsAlone } from './scripts/build/socketsAlone.ts';

/**
 * `/version.json` tells open pages that a newer build is served. They carry their own build's id themselves:
 * in a script, it would rename that script with every build.
 */
const buildVersion = (id: string): Plugin => {
  /** Whose page it is: a local server doesn't hand out one that asks a hosted database. */
  let database: string | undefined;
  return {
    name: 'build-version',
    apply: 'build',
    configResolved({ env }) {
      database = env.VITE_BACKEND_DATABASE_URL || undefined;
    },
    transformIndexHtml: () => [
      { tag: 'meta', attrs: { name: 'build', content: id }, injectTo: 'head' },
    ],
    generateBundle() {
      this.emitFile({
        type: 'asset',
        fileName: 'version.json',
        source: JSON.stringify({ id, database }),
      });
    },
  };
};

const newBuildId = (): string => {
  const { version } = JSON.parse(readFileSync('package.json', 'utf8')) as { version: string };
  const stamp = createHash('sha256').update(String(Date.now())).digest('hex').slice(0, 8);
  return `${version}-${stamp}`;
};

export default defineConfig({
  plugins: [
    preact(),
    altTexts(),
    socketsAlone(),
    filesFirst(),
    themeInPage(),
    filesAhead({
      APP_FILES: FIRST_PICTURE,
      PAGE_TABLE_FILES: PAGE_TABLE,
      SIDEBAR_FILES: SIDEBAR,
      SIGN_IN_FILES: SIGN_IN,
    }),
    stylesInPage(),
    noScriptForReaders(),
    buildVersion(newBuildId()),
    plainNames(),
    compiledAhead(/^(?:entry|home(?:-\d+)?)$/),
    backgroundWorker(),
    packTexts(),
  ],
  // Found only when the first photo needs them, they would reload the page and lose it.
  optimizeDeps: {
    include: ['@jsquash/webp/encode', 'libheif-js/libheif-wasm/libheif-bundle.mjs', 'utif2'],
  },
  // With live reload, everything else in this folder stays here too: accounts and keys lie in `data/`.
  server: {
    fs: { allow: ['src', 'public', 'node_modules', 'index.html', 'terms.html', 'privacy.html'] },
  },
  build: {
    target: 'es2022',
    assetsInlineLimit: 2048,
    reportCompressedSize: false,
    // A browser that knows no such links only fetches a little later.
    modulePreload: { polyfill: false, resolveDependencies: filesAlong },
    chunkImportMap: true,
    rolldownOptions: {
      input: ['index.html', 'terms.html', 'privacy.html'],
      // How the files are put together is worked out here, and that is most of a build.
      checks: { bundlerTimings: false },
      output: { codeSplitting: { groups: chunkGroups() } },
      experimental: { chunkImportMap: { include: KEPT_NAMES } },
    },
  },
});
