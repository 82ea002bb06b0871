import type { Server } from 'node:http';
import { createGame } from './game';
import type { SignIn } from './opening/people';
import type { LivePage } from './server';

/** Runs the app on this machine: `PORT` chooses the port, `--dev` serves the page with live reload. */
const DEFAULT_PORT = 3000;

const livePage = async (server: Server): Promise<LivePage> => {
  const { createServer } = await import('vite');
  const vite = await createServer({ server: { middlewareMode: true, hmr: { server } } });
  return vite.middlewares;
};

const table = (people: readonly SignIn[]): string => {
  const rows = [{ name: 'Name', password: 'Password', shows: 'Shows you' }, ...people];
  const width = (field: 'name' | 'password'): number =>
    Math.max(...rows.map(row => row[field].length)) + 2;
  return rows
    .map(({ name, password, shows }) =>
      `  ${name.padEnd(width('name'))}${password.padEnd(width('password'))}${shows}`.trimEnd(),
    )
    .join('\n');
};

const main = async (): Promise<void> => {
  const game = await createGame({
    dataDir: 'data',
    port: Number(process.env.PORT || DEFAULT_PORT),
    ...(process.argv.includes('--dev') ? { livePage } : {}),
  });
  console.log(`\nTrovalo runs at ${game.origin}\n`);
  // Nothing else ever shows these passwords.
  console.log(`${table(game.people)}\n\nThe passwords are new at each start.`);

  const stop = async (): Promise<void> => {
    await game.stop();
    process.exit(0);
  };
  for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, stop);
};

main().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
