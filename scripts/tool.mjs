import { ensurePackages, run } from './setup.mjs';

/** `npm run shots`, `npm run bench`: installs what is missing, then runs the program of that name in this folder. */
const [name, ...words] = process.argv.slice(2);
ensurePackages({ forTests: true });
run(process.execPath, ['--import', 'tsx', `scripts/${name}.ts`, ...words], { shell: false });
