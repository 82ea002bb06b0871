import {
  createServer,
  type IncomingMessage,
  type RequestListener,
  type Server,
  type ServerResponse,
} from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import type { Duplex } from 'node:stream';
import { createAdaptorServer, type HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { allowPictureOrigin } from '../src/domain/base/links';
import type { Accounts } from './accounts/accounts';
import { createApi } from './api/api';
import type { ApiWorld } from './api/endpoint';
import { type AddressOptions, createAddress, LOCAL_HOST } from './base/address';
import { livePageHeaders, madePageHeaders } from './base/contentPolicy';
import { inBigPieces } from './base/inBigPieces';
import { oneByOne } from './base/oneByOne';
import { createPageSource, isPage, type Source, withHeaders } from './base/page';
import { openData } from './data';
import type { Database } from './database/database';
import { createLinks } from './football/records/links';
import { type Counts, createCounts } from './jobs/counts';
import { createLeaderboard, type Leaderboard } from './jobs/leaderboard';
import { createPictureSearch, type FindPictures } from './pictures/foundPictures';
import type { Post } from './push/post';
import type { Push } from './push/push';
import { createTables, type Tables } from './tables/tables';

export type LivePage = (incoming: IncomingMessage, outgoing: ServerResponse) => void;

export interface BackendOptions extends AddressOptions {
  /** Where everything is kept: the tree's journal and the signing key. */
  dataDir: string;
  /** With 0, any free port is taken. */
  port?: number;
  /** Game time in ms: rules, records and the clients' server time go by it. */
  clock?: () => number;
  /** Folder of the built page. */
  pageFolder?: string;
  /** Pictures and whatever else the backend makes up; it is asked before the page's files. */
  pictures?: Source;
  /** Serves the page from its sources, with live reload, in place of the built one. */
  livePage?: (server: Server) => Promise<LivePage>;
  /** Reads what the channels of the video site show. */
  fetchVideos?: ApiWorld['fetchVideos'];
  /** Hands alerts to the push services; tests have one of their own. */
  post?: Post;
}

export interface Backend {
  port: number;
  /** Such as `http://localhost:3000`. */
  origin: string;
  clock(): number;
  /** The server's own way to the tree, past the access rules. */
  database: Database;
  accounts: Accounts;
  leaderboard: Leaderboard;
  push: Push;
  tables: Tables;
  counts: Counts;
  findPictures: FindPictures;
  /** Devices that are connected to the database. */
  connections(): number;
  /** To be called once the tree is complete: requests are answered from then on, and earlier ones have waited. */
  start(): void;
  stop(): Promise<void>;
}

const SOCKET_PATH = '/.ws';
/** Time for a whole request to arrive, and for a client to take the next piece of its answer. */
const REQUEST_MS = 120_000;
const HEAD_MS = 15_000;
/** Connections that may wait to be accepted. Whoever finds no place among them tries again only seconds later. */
const MOST_KNOCKING = 4096;
/** A page that is being read keeps its connection open: a phone far away takes seconds to open another. */
const IDLE_MS = 120_000;

const listen = (server: Server, port: number, host = LOCAL_HOST): Promise<number> =>
  new Promise((done, failed) => {
    server.once('error', (error: NodeJS.ErrnoException) =>
      failed(
        error.code === 'EADDRINUSE'
          ? new Error(`Port ${port} is taken. Set PORT to another one.`)
          : error,
      ),
    );
    server.listen({ port, host, backlog: MOST_KNOCKING }, () =>
      done((server.address() as AddressInfo).port),
    );
  });

/** Page, API, database and sign-in on one port of this machine, with everything kept in one folder. */
export const createBackend = async ({
  dataDir,
  port: wantedPort = 0,
  host,
  publicOrigin,
  clock = Date.now,
  pageFolder = 'dist',
  pictures = () => null,
  livePage,
  fetchVideos,
  post,
}: BackendOptions): Promise<Backend> => {
  let start = (): void => {};
  const started = new Promise<void>(done => {
    start = done;
  });
  let answer: (request: Request, env: object) => Response | Promise<Response>;
  const server = createAdaptorServer({
    fetch: async (request, env) => {
      await started;
      const { incoming } = env as HttpBindings;
      if (!address.isMeant(incoming)) {
        const text = `Trovalo answers at ${origin}. For another address, set PUBLIC_URL.`;
        return new Response(text, { status: 421 });
      }
      return data.inTurn(address.deviceOf(incoming), () => answer(request, env));
    },
    createServer: ((_: object, listener: RequestListener) =>
      createServer(oneByOne(inBigPieces(listener)))) as typeof createServer,
  }) as Server;
  server.headersTimeout = HEAD_MS;
  server.requestTimeout = REQUEST_MS;
  server.setTimeout(REQUEST_MS);
  server.keepAliveTimeout = IDLE_MS;

  // The port comes first: when it is taken, the data is left alone.
  const port = await listen(server, wantedPort, host);
  const address = createAddress(port, { host, publicOrigin });
  const { origin } = address;
  const closeServer = (): Promise<void> =>
    new Promise(done => {
      server.close(() => done());
      server.closeAllConnections();
    });
  const data = await openData(resolve(dataDir), { clock, origin, post }).catch(async error => {
    await closeServer();
    throw error;
  });
  const { database, rehearseWrite, accounts, signInService, socket, push } = data;
  const counts = createCounts(database, clock);
  const leaderboard = createLeaderboard(counts.counted(database, '_jobs'));
  const tables = createTables(database, clock);
  const findPictures = createPictureSearch(database, createLinks(origin));
  // The shared rules are to accept links to the backend's own pictures as secure.
  allowPictureOrigin(origin);

  const folder = resolve(pageFolder);
  const api = createApi(
    {
      database,
      rehearseWrite,
      inTurn: data.inTurn,
      accounts,
      push,
      tables,
      leaderboard,
      counts,
      connections: socket.count,
      clock,
      origin,
      deviceOf: address.deviceOf,
      pageFolder: folder,
      dataDir: resolve(dataDir),
      blobs: data.blobs,
      findPictures,
      fetchVideos,
    },
    signInService,
  );
  const live = await livePage?.(server);
  const page = createPageSource(folder, origin);
  api.get('*', async c => {
    const made = await pictures(c.req.raw, address.deviceOf(c.env.incoming));
    if (made) return isPage(made) ? withHeaders(made, madePageHeaders(c.req.path)) : made;
    if (live) {
      for (const [name, value] of livePageHeaders(origin)) c.env.outgoing.setHeader(name, value);
      live(c.env.incoming, c.env.outgoing);
      return RESPONSE_ALREADY_SENT;
    }
    return (await page(c.req.raw)) ?? c.text('There is nothing here.', 404);
  });
  answer = api.fetch;

  server.on('connection', data.knock);
  server.on('upgrade', async (request: IncomingMessage, line: Duplex, head: Buffer) => {
    if (request.url?.split('?')[0] !== SOCKET_PATH) {
      // Live reload has a socket of its own.
      if (!live) line.destroy();
      return;
    }
    line.on('error', () => line.destroy());
    if (!address.isMeant(request) || !address.isFromOwnPage(request)) {
      line.end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n');
      return;
    }
    await started;
    const device = address.deviceOf(request);
    await data.inTurn(device, () => socket.take(request, line, head, device));
  });

  return {
    port,
    origin,
    clock,
    database,
    accounts,
    push,
    tables,
    leaderboard,
    counts,
    findPictures,
    connections: socket.count,
    start: () => {
      tables.open();
      start();
    },
    stop: async () => {
      // People who go because the server stops have not left the table.
      tables.close();
      await socket.close();
      await closeServer();
      await data.close();
    },
  };
};
