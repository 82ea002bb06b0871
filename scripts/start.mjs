import { spawn } from 'node:child_process';
import { ensureBuild, ensurePackages, ROOT } from './setup.mjs';

/** `npm start`: installs and builds what is missing, then runs the app. `--dev` adds live reload. */
const dev = process.argv.includes('--dev');

ensurePackages();
if (!dev) ensureBuild();

const server = spawn(
  process.execPath,
  ['--import', 'tsx', 'backend/main.ts', ...(dev ? ['--dev'] : [])],
  { cwd: ROOT, stdio: 'inherit' },
);
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => server.kill(signal));
server.on('exit', code => process.exit(code ?? 0));
