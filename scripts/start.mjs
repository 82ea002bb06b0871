import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { ensureBuild, ensurePackages, LOCAL, ROOT } from './setup.mjs';

/** `npm start`: installs and builds what is missing, then runs the app. `--dev` adds live reload. */
const dev = process.argv.includes('--dev');

const fail = text => {
  console.error(text);
  process.exit(1);
};

/** Nobody should have to wait for a build only to hear that the server can't start. */
const checkPort = (port, host) =>
  new Promise(done => {
    const probe = createServer();
    probe.once('error', ({ code, message }) =>
      fail(code === 'EADDRINUSE' ? `Port ${port} is taken. Set PORT to another one.` : message),
    );
    probe.listen(port, host, () => probe.close(done));
  });

const port = Number(process.env.PORT || 3000);
if (!(port < 65_536)) fail('PORT must be a number below 65536.');
await checkPort(port, process.env.HOST || '127.0.0.1');
ensurePackages();
if (!dev) ensureBuild();

const server = spawn(
  process.execPath,
  ['--import', 'tsx', 'backend/main.ts', ...(dev ? ['--dev'] : [])],
  // If this program is killed, the server notices that the fourth channel has closed, and ends.
  { cwd: ROOT, stdio: ['inherit', 'inherit', 'inherit', 'ipc'], env: { ...process.env, ...LOCAL } },
);
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => server.kill(signal));
server.on('exit', code => process.exit(code ?? 1));

// npm runs this in a shell, and only tells the shell when it is time to end.
const shell = process.ppid;
if (process.env.npm_lifecycle_event) {
  setInterval(() => process.ppid !== shell && process.exit(), 500);
}
