import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import { MINUTE_MS } from '../../src/domain/base/time';
import { ROLE_LISTS } from './caller';
import { type Connection, type ConnectionWorld, createConnection } from './connection';
import { MAX_FRAME_BYTES } from './frames';
import { isFlooded, mostUntaken } from './ledger';
import { createOutlet, type Outlet } from './outlet';
import { WINDOW_BITS } from './parcels';

export interface DatabaseSocket {
  /** `address` is the one that the client asks from. */
  take(request: IncomingMessage, socket: Duplex, head: Buffer, address: string): void;
  /** How many clients are connected. */
  count(): number;
  close(): Promise<void>;
}

interface Life {
  connection: Connection;
  outlet: Outlet;
  /** When the client gave the last sign of life. */
  heard: number;
}

/** A client with less memory for unpacking gets everything unpacked. By itself, `ws` would turn it away. */
const SMALL_WINDOW = /server_max_window_bits="?(?:[89]|1[0-3])\b/;

/** A client that gives no sign of life for this long is taken for lost. */
const SILENCE_MS = MINUTE_MS;
const PING_MS = 20_000;
/** The same for one that reads nothing of what it asked for, whatever it goes on sending. */
const STUCK_MS = 3 * MINUTE_MS;
/** And where too much waits for whoever has the line. */
const DEAF_MS = 10_000;

export const createDatabaseSocket = (
  world: ConnectionWorld,
  /** A change here can end sign-ins. */
  signInRounds: string,
): DatabaseSocket => {
  const server = new WebSocketServer({
    noServer: true,
    maxPayload: MAX_FRAME_BYTES,
    // Until a message is whole, each piece of it takes hundreds of bytes: single letters would fill the memory.
    maxFragments: 100,
    maxBufferedChunks: 200,
    // One message of each line at a time: a thousand small ones in one breath would all be read before anybody else's.
    allowSynchronousEvents: false,
    // A season's matches come in a tenth of the time. Each message stands on its own, so what is packed once fits all.
    perMessageDeflate: {
      serverNoContextTakeover: true,
      clientNoContextTakeover: true,
      serverMaxWindowBits: WINDOW_BITS,
    },
  });
  const { ledger } = world;
  const connections = new Map<WebSocket, Life>();
  const losing = new Set<Promise<void>>();

  const open = (
    socket: WebSocket,
    request: IncomingMessage,
    stream: Duplex,
    address: string,
  ): void => {
    let payer = ledger.join(address);
    const note = (bytes: number): void => {
      payer.address.untaken += bytes;
      payer.own.untaken += bytes;
    };
    const outlet = createOutlet({
      socket,
      stream,
      most: () => mostUntaken(payer),
      changed: bytes => {
        note(bytes);
        if (bytes < 0) connection.taken();
      },
    });
    const isFlooding = (): boolean =>
      isFlooded(payer) && outlet.untaken() > mostUntaken(payer) && outlet.stuckFor() > DEAF_MS;
    const connection: Connection = createConnection(world, {
      belongTo: name => {
        note(-outlet.untaken());
        ledger.leave(payer);
        payer = ledger.join(address, name);
        note(outlet.untaken());
      },
      payer: () => payer,
      // A proxy may call the server by another name than the page, which comes back to the one it hears here.
      host: request.headers.origin?.split('//')[1] ?? request.headers.host ?? '',
      send: message => {
        if (isFlooding()) socket.terminate();
        else outlet.send(message);
      },
      untaken: outlet.untaken,
      pause: () => socket.pause(),
      resume: () => socket.resume(),
      close: outlet.close,
      drop: () => socket.terminate(),
    });
    const life = { connection, outlet, heard: performance.now() };
    connections.set(socket, life);
    const isAlive = (): void => {
      life.heard = performance.now();
    };
    socket.on('pong', isAlive);
    socket.on('message', frame => {
      isAlive();
      connection.receive(String(frame));
    });
    // The close that follows every error does the rest.
    socket.on('error', () => {});
    socket.on('close', () => {
      connections.delete(socket);
      const lost = connection
        .lost()
        .catch(error => console.error('What a client had left to do failed:', error))
        .finally(() => {
          losing.delete(lost);
          note(-outlet.untaken());
          ledger.leave(payer);
        });
      losing.add(lost);
    });
  };

  const pinging = setInterval(() => {
    for (const [socket, { outlet, heard }] of connections) {
      const isGone = performance.now() - heard > SILENCE_MS || outlet.stuckFor() > STUCK_MS;
      if (isGone) socket.terminate();
      else outlet.askWhetherTaken();
    }
    ledger.tidy();
  }, PING_MS);
  pinging.unref();

  const reconsider = (name?: string): void => {
    for (const { connection } of connections.values()) connection.reconsider(name);
  };
  const rounds = signInRounds.split('/');
  const stops = [
    ...Object.values(ROLE_LISTS).map(path =>
      world.tree.watch({ steps: path.split('/'), changed: () => reconsider() }),
    ),
    world.tree.watch({
      steps: rounds,
      changed: ({ steps }) => reconsider(steps[rounds.length]),
    }),
  ];

  return {
    take: (request, socket, head, address) => {
      const { headers } = request;
      if (SMALL_WINDOW.test(String(headers['sec-websocket-extensions']))) {
        delete headers['sec-websocket-extensions'];
      }
      server.handleUpgrade(request, socket, head, opened => open(opened, request, socket, address));
    },
    count: () => connections.size,
    close: async () => {
      clearInterval(pinging);
      for (const stop of stops) stop();
      const closed = [...connections.keys()].map(
        socket => new Promise(done => socket.once('close', done)),
      );
      for (const socket of connections.keys()) socket.terminate();
      await Promise.all(closed);
      await Promise.all(losing);
    },
  };
};
