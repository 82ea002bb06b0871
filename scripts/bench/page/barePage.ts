import { mkdir, symlink, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { build } from 'vite';
import { packTexts } from '../../build/packTexts';

const HTML = `<!doctype html>
<meta name="viewport" content="width=device-width" />
<title>Bare</title>
<div id="root"></div>
<script type="module" src="/main.js"></script>`;

/**
 * As little as a page can do with the three libraries: it draws a card and a button, knows who is there, listens,
 * and has a second page that loads when it is opened.
 */
const SCRIPT = `import { initializeApp } from '@firebase/app';
import { browserLocalPersistence, indexedDBLocalPersistence, initializeAuth } from '@firebase/auth';
import { getDatabase, onValue, ref } from '@firebase/database';
import { h, render } from 'preact';

const app = initializeApp({ apiKey: 'bare', databaseURL: location.origin + '?ns=trovalo' });
initializeAuth(app, { persistence: [indexedDBLocalPersistence, browserLocalPersistence] });
let taps = 0;
const tap = () => { taps += 1; show('Next match'); };
const frame = (key, inside) => render(
  h('main', { id: 'page' }, h('div', { class: 'page', key }, inside)),
  document.getElementById('root'),
);
const show = text =>
  frame('home', h('article', null, text, h('button', { onClick: tap }, 'Taps: ' + taps)));
addEventListener('hashchange', async () => frame('more', h((await import('./more.js')).More)));
show('Next match');
onValue(ref(getDatabase(app), 'app_data/branding/name'), name => show(String(name.val())));`;

const SECOND_PAGE = `import { h } from 'preact';
export const More = () => h('article', null, 'More');`;

/** Builds the page that the app is measured against, to be served as `/bare.html`. */
export const buildBarePage = async (workFolder: string, outDir: string): Promise<void> => {
  const root = join(workFolder, 'bare');
  await mkdir(root);
  await symlink(resolve('node_modules'), join(root, 'node_modules'), 'junction');
  await writeFile(join(root, 'bare.html'), HTML);
  await writeFile(join(root, 'main.js'), SCRIPT);
  await writeFile(join(root, 'more.js'), SECOND_PAGE);
  await build({
    root,
    configFile: false,
    logLevel: 'warn',
    plugins: [packTexts()],
    build: {
      outDir,
      emptyOutDir: false,
      target: 'es2022',
      rolldownOptions: { input: join(root, 'bare.html') },
    },
  });
};
