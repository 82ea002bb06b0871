import { ensurePackages, tool } from './setup.mjs';

/** `npm run build`: installs what is missing, then builds the page as the settings say. */
ensurePackages();
tool('vite', ['build', ...process.argv.slice(2)]);
