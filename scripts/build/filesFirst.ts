import type { Plugin } from 'vite';

/** Where the bundler's helper tells the browser of a file that a module needs. */
const TELLS = 'const link = document.createElement("link");';
const FETCHES = 'if (asksOnce && !isCss) return fetchModule(dep.href);';

/** In some browsers, whatever loads on demand has to be fetched first: `fetchModule` says why. */
export const filesFirst = (): Plugin => ({
  name: 'files-first',
  apply: 'build',
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler: code => {
      if (!code.includes(TELLS)) throw new Error('The bundler imports modules in another way now.');
      return `import { asksOnce, fetchModule } from '/src/core/loading/fetchModule';
        ${code.replace(TELLS, FETCHES + TELLS)}`;
    },
  },
});
