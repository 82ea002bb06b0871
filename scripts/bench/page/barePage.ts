import { mkdir, symlink, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { build } from 'vite';

const HTML = `<!doctype html>
<meta name="viewport" content="width=device-width" />
<title>Bare</title>
<div id="root"></div>
<script type="module" src="main.js"></script>`;

/** As little as a page can do with the two libraries: it draws a card and listens to the database. */
const SCRIPT = `import { initializeApp } from '@firebase/app';
import { getDatabase, onValue, ref } from '@firebase/database';
import { h, render } from 'preact';

const app = initializeApp({ databaseURL: location.origin + '?ns=trovalo' });
const show = text => render(h('article', null, text), document.getElementById('root'));
show('Next match');
onValue(ref(getDatabase(app), 'app_data/branding/name'), name => show(String(name.val())));`;

/** Builds the page that the app is measured against, to be served at `/bare/`. */
export const buildBarePage = async (workFolder: string, outDir: string): Promise<void> => {
  const root = join(workFolder, 'bare');
  await mkdir(root);
  await symlink(resolve('node_modules'), join(root, 'node_modules'), 'junction');
  await writeFile(join(root, 'index.html'), HTML);
  await writeFile(join(root, 'main.js'), SCRIPT);
  await build({
    root,
    base: '/bare/',
    configFile: false,
    logLevel: 'warn',
    build: { outDir: join(outDir, 'bare'), emptyOutDir: false, target: 'es2022' },
  });
};
