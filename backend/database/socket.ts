import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import { MINUTE_MS } from '../../src/domain/base/time';
import { ROLE_LISTS } from './caller';
import { type Connection, type ConnectionWorld, createConnection } from './connection';
import { MAX_FRAME_BYTES } from './frames';

export interface DatabaseSocket {
  /** `address` is the one that the client asks from. */
  take(request: IncomingMessage, socket: Duplex, head: Buffer, address: string): void;
  /** How many clients are connected. */
  count(): number;
  close(): Promise<void>;
}

/** A client that gives no sign of life for this long is taken for lost. */
const SILENCE_MS = MINUTE_MS;
const PING_MS = 20_000;
/** Shorter messages go out as they are: a goal waits for nothing. */
const SMALL_BYTES = 1024;

export const createDatabaseSocket = (
  world: ConnectionWorld,
  /** A change here can end sign-ins. */
  signInRounds: string,
): DatabaseSocket => {
  const server = new WebSocketServer({
    noServer: true,
    maxPayload: MAX_FRAME_BYTES,
    // A season's matches come in a tenth of the time. With each message on its own, a client costs little memory.
    perMessageDeflate: {
      threshold: SMALL_BYTES,
      serverNoContextTakeover: true,
      clientNoContextTakeover: true,
      // A season's matches repeat themselves within 16 KB; twice the window would cost twice the memory for nothing.
      serverMaxWindowBits: 14,
      zlibDeflateOptions: { memLevel: 6 },
    },
  });
  const connections = new Map<WebSocket, { connection: Connection; heard: number }>();
  const losing = new Set<Promise<void>>();
  /** The lines of each person, and of each address where nobody is signed in: they share time and memory. */
  const sharing = new Map<string, Set<WebSocket>>();

  const open = (socket: WebSocket, request: IncomingMessage, address: string): void => {
    let lines = new Set<WebSocket>();
    const belongTo = (name?: string): void => {
      const whose = name === undefined ? `address ${address}` : `person ${name}`;
      lines.delete(socket);
      lines = sharing.get(whose) ?? new Set();
      sharing.set(whose, lines.add(socket));
    };
    belongTo();
    const connection: Connection = createConnection(world, {
      belongTo,
      whose: () => lines,
      // A proxy may call the server by another name than the page, which comes back to the one it hears here.
      host: request.headers.origin?.split('//')[1] ?? request.headers.host ?? '',
      send: message => socket.send(message, { binary: false }, () => connection.taken()),
      untaken: () => socket.bufferedAmount,
      untakenInAll: () => {
        let bytes = 0;
        for (const { bufferedAmount } of lines) bytes += bufferedAmount;
        return bytes;
      },
      pause: () => socket.pause(),
      resume: () => socket.resume(),
      close: () => socket.close(),
      drop: () => socket.terminate(),
    });
    const life = { connection, heard: Date.now() };
    connections.set(socket, life);
    const isAlive = (): void => {
      life.heard = Date.now();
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
          lines.delete(socket);
        });
      losing.add(lost);
    });
  };

  const pinging = setInterval(() => {
    for (const [socket, { heard }] of connections) {
      if (Date.now() - heard > SILENCE_MS) socket.terminate();
      else socket.ping();
    }
    // Not when the last line closes: whoever comes back at once has still used their time.
    for (const [whose, lines] of sharing) if (!lines.size) sharing.delete(whose);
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
    take: (request, socket, head, address) =>
      server.handleUpgrade(request, socket, head, opened => open(opened, request, address)),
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
