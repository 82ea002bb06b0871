import type { Server } from 'node:http';
import { isFullDisk } from '../src/domain/base/fullDisk';
import { createGame, type Game } from './game';
import type { SignIn } from './opening/people';
import type { LivePage } from './server';

/**
 * Runs the app on this machine. `PORT` chooses the port, `HOST` lets others in, `PUBLIC_URL` is the address that they
 * know; `--dev` serves the page with live reload.
 */
const DEFAULT_PORT = 3000;
const DATA = 'data';
const SAME_PRESS_MS = 1000;
const FULL = `The disk is full, and without room nothing can be saved. Uploaded files lie in ${DATA}/blobs/, old backups in ${DATA}/backups/: clear some, or something else, and start again.`;

const livePage = async (server: Server): Promise<LivePage> => {
  const { createServer } = await import('vite');
  const vite = await createServer({ server: { middlewareMode: true, ws: { server } } });
  return vite.middlewares;
};

const table = (people: readonly SignIn[]): string => {
  const rows = [
    { name: 'Name', password: 'Password', shows: 'Shows you' },
    ...people.map(person => ({ ...person, password: person.password || '(your own)' })),
  ];
  const width = (field: 'name' | 'password'): number =>
    Math.max(...rows.map(row => row[field].length)) + 2;
  return rows
    .map(({ name, password, shows }) =>
      `  ${name.padEnd(width('name'))}${password.padEnd(width('password'))}${shows}`.trimEnd(),
    )
    .join('\n');
};

/** The address that people know, when there is a proxy in front of the server. */
const publicOrigin = (): string | undefined => {
  const address = process.env.PUBLIC_URL;
  if (!address) return undefined;
  const { origin, protocol, pathname } = new URL(URL.canParse(address) ? address : 'no:/address');
  if (/^https?:$/.test(protocol) && pathname === '/') return origin;
  throw new Error('PUBLIC_URL must be an address without a path, such as https://example.org');
};

/** Where to open the app, here and on a phone. */
const addresses = ({ port, origin }: Game): string => {
  const here = `http://localhost:${port}`;
  if (process.env.PUBLIC_URL) return `Trovalo runs at ${origin}`;
  return origin === here
    ? `Trovalo runs at ${here}\nOnly this machine can reach it. Start it with HOST=0.0.0.0, and your phone can too.`
    : `Trovalo runs at ${here}\nOn a phone on the same network: ${origin}`;
};

const main = async (): Promise<void> => {
  const game = await createGame({
    dataDir: DATA,
    port: Number(process.env.PORT || DEFAULT_PORT),
    host: process.env.HOST || undefined,
    publicOrigin: publicOrigin(),
    ...(process.argv.includes('--dev') ? { livePage } : {}),
  });
  console.log(`\n${addresses(game)}\n`);
  // These passwords are shown nowhere else.
  console.log(
    `${table(game.people)}\n\nThese passwords are new at each start. One that you choose yourself stays.`,
  );

  let stoppedAt = 0;
  const stop = async (): Promise<void> => {
    if (stoppedAt) return;
    stoppedAt = Date.now();
    await game.stop();
    process.exit(0);
  };
  for (const signal of ['SIGINT', 'SIGTERM']) {
    process.on(signal, () => {
      // Ctrl+C comes twice, also from the program that started this one. Pressed again, it means "now".
      if (stoppedAt && Date.now() > stoppedAt + SAME_PRESS_MS) process.exit(1);
      void stop();
    });
  }
  // Whoever started this program is gone.
  process.on('disconnect', stop);
  if (process.connected === false) await stop();
};

main().catch((error: Error) => {
  console.error(isFullDisk(error) ? FULL : error.message);
  process.exit(1);
});
