import { spawnSync } from 'node:child_process';
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const ROOT = fileURLToPath(new URL('..', import.meta.url));
const WINDOWS = process.platform === 'win32';

/** Runs a command in the project's folder and ends the program when it fails. */
export const run = (command, args, options = {}) => {
  const { status } = spawnSync(command, args, {
    cwd: ROOT,
    stdio: 'inherit',
    shell: WINDOWS,
    ...options,
  });
  if (status !== 0) process.exit(status ?? 1);
};

/** Runs a tool of an installed package. */
export const tool = (name, args = [], options) =>
  run(join(ROOT, 'node_modules', '.bin', name), args, options);

const changedAt = path => (existsSync(path) ? statSync(path).mtimeMs : 0);

const newestIn = path => {
  if (!existsSync(path)) return 0;
  if (!statSync(path).isDirectory()) return changedAt(path);
  return Math.max(0, ...readdirSync(path).map(name => newestIn(join(path, name))));
};

/**
 * Installs the packages when they are missing or older than the lock file. Most of their size is only for the tests,
 * and comes with the first test run.
 */
export const ensurePackages = ({ forTests = false } = {}) => {
  const [major, minor] = process.versions.node.split('.').map(Number);
  // The build's own tools don't run on the versions in between.
  if (major < 20 || major === 21 || minor < { 20: 19, 22: 12 }[major]) {
    console.error(`Trovalo needs Node.js 20.19+ or 22.12+; this is ${process.versions.node}.`);
    process.exit(1);
  }
  const installed = changedAt(join(ROOT, 'node_modules', '.package-lock.json'));
  const isNew = installed >= changedAt(join(ROOT, 'package-lock.json'));
  const canTest = existsSync(join(ROOT, 'node_modules', 'vitest'));
  if (isNew && (canTest || !forTests)) return;
  console.log('Installing packages (npm ci) …');
  const part = forTests || canTest ? [] : ['--omit=dev'];
  run('npm', ['ci', ...part, '--no-audit', '--no-fund', '--loglevel=error']);
};

const PAGE_SOURCES = [
  'src',
  'worker',
  'public',
  'index.html',
  'terms.html',
  'privacy.html',
  'vite.config.ts',
  'scripts/build',
  'package.json',
];

/** The page uses the server that it comes from, whatever the settings say about a hosted database. */
export const LOCAL = { VITE_BACKEND_DATABASE_URL: '' };

const isBuiltForHere = version => !readFileSync(version, 'utf8').includes('"database":');

/** Builds the page when its sources are newer than the last build, or when that was for a hosted database. */
export const ensureBuild = () => {
  const version = join(ROOT, 'dist', 'version.json');
  const isNew =
    changedAt(version) > Math.max(...PAGE_SOURCES.map(path => newestIn(join(ROOT, path))));
  if (isNew && isBuiltForHere(version)) return;
  console.log('Building the app …');
  tool('vite', ['build', '--logLevel', 'warn'], { env: { ...process.env, ...LOCAL } });
};
