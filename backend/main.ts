import type { Server } from 'node:http';
import { OWNER_NAME } from '../src/domain/owner';
import { newPassword } from './accounts/passwords';
import { createBackend, type LivePage } from './server';

/** Runs the app on this machine: `PORT` chooses the port, `--dev` serves the page with live reload. */
const DEFAULT_PORT = 3000;

const livePage = async (server: Server): Promise<LivePage> => {
  const { createServer } = await import('vite');
  const vite = await createServer({ server: { middlewareMode: true, hmr: { server } } });
  return vite.middlewares;
};

const main = async (): Promise<void> => {
  const backend = await createBackend({
    dataDir: 'data',
    port: Number(process.env.PORT || DEFAULT_PORT),
    ...(process.argv.includes('--dev') ? { livePage } : {}),
  });
  // Nothing else ever shows this password.
  const password = newPassword();
  await backend.accounts.ensure(OWNER_NAME, { password });
  backend.start();
  console.log(`Trovalo runs at ${backend.origin}`);
  console.log(`Sign in as ${OWNER_NAME} with the password ${password}`);

  const stop = async (): Promise<void> => {
    await backend.stop();
    process.exit(0);
  };
  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, stop);
};

main().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
