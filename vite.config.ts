import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import preact from '@preact/preset-vite';
import { defineConfig, type Plugin } from 'vite';
import { backgroundWorker } from './scripts/build/backgroundWorker.ts';
import {
  chunkGroups,
  FIRST_PICTURE,
  filesAlong,
  SIDEBAR,
  SIGN_IN,
} from './scripts/build/chunks.ts';
import { compiledAhead } from './scripts/build/compiledAhead.ts';
import { packTexts } from './scripts/build/packTexts.ts';
import {
  filesAhead,
  noScriptForReaders,
  stylesInPage,
  themeInPage,
} from './scripts/build/pageHead.ts';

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
    plugins: [
      preact(),
      themeInPage(),
      filesAhead({
        APP_FILES: FIRST_PICTURE,
        SIDEBAR_FILES: SIDEBAR,
        SIGN_IN_FILES: SIGN_IN,
      }),
      stylesInPage(),
      noScriptForReaders(),
      buildVersion(buildId),
      compiledAhead(['entry', 'home']),
      backgroundWorker(),
      packTexts(),
    ],
    define: { 'import.meta.env.VITE_BUILD_ID': JSON.stringify(buildId) },
    // Found only when the first photo needs them, they would reload the page and lose it.
    optimizeDeps: {
      include: ['@jsquash/webp/encode', 'libheif-js/libheif-wasm/libheif-bundle.mjs', 'utif2'],
    },
    build: {
      target: 'es2022',
      assetsInlineLimit: 2048,
      reportCompressedSize: false,
      // A browser that knows no such links only fetches a little later.
      modulePreload: { polyfill: false, resolveDependencies: filesAlong },
      rolldownOptions: {
        input: ['index.html', 'terms.html', 'privacy.html'],
        output: { codeSplitting: { groups: chunkGroups() } },
      },
    },
  };
});
