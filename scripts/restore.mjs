import { ensurePackages, run } from './setup.mjs';

/** `npm run restore -- <file>`: installs what is missing, then brings a backup back. */
ensurePackages();
run(process.execPath, ['--import', 'tsx', 'backend/restore.ts', ...process.argv.slice(2)], {
  shell: false,
});
