import { once } from 'node:events';
import { type AddressInfo, connect, createServer, type Socket } from 'node:net';

/**
 * A phone's line in the stadium: files, calls and sockets share its rate, and each packet takes its time. The
 * browser's own throttling leaves sockets alone.
 */
export interface SlowLine {
  port: number;
  /** For a page's option `proxy`: its addresses stay as they are. */
  proxy: { server: string };
  /** Another speed from now on. */
  change(speed: Partial<Speed>): void;
  /** What the database's sockets have brought until now, packed as it came. */
  socketBytes(): number;
  close(): void;
}

interface Speed {
  /** There and back. */
  delayMs: number;
  /** In each direction. With 0 everything stays open and nothing comes through, as in a tunnel. */
  kbitPerS: number;
}

interface LineOptions extends Speed {
  /** The backend's port. */
  to: number;
}

const PACKET_BYTES = 1400;
const BITS = 8;

/** What waits to be sent on one connection in one direction. Sending a packet answers its bytes. */
type Stream = (() => number)[];

/** One direction of the line. All streams have an equal part of it. */
const createLane = (speed: Speed) => {
  const streams: Stream[] = [];
  let isRunning = false;

  const run = async (): Promise<void> => {
    if (isRunning) return;
    isRunning = true;
    let freeAt = performance.now();
    while (speed.kbitPerS) {
      const stream = streams.shift();
      if (!stream) break;
      const bytes = stream.shift()?.() ?? 0;
      if (stream.length) streams.push(stream);
      freeAt += (bytes * BITS) / speed.kbitPerS;
      const wait = freeAt - performance.now();
      if (wait > 1) await new Promise(resolve => setTimeout(resolve, wait));
    }
    isRunning = false;
  };

  return {
    open: (to: Socket) => {
      const stream: Stream = [];
      const add = (bytes: number, arrive: () => void): void => {
        if (!stream.length) streams.push(stream);
        stream.push(() => {
          setTimeout(arrive, speed.delayMs / 2);
          return bytes;
        });
        void run();
      };
      return {
        write: (data: Buffer): void => {
          for (let from = 0; from < data.length; from += PACKET_BYTES) {
            const packet = data.subarray(from, from + PACKET_BYTES);
            add(packet.length, () => to.writable && to.write(packet));
          }
        },
        end: (): void => add(0, () => to.end()),
        drop: (): void => {
          stream.length = 0;
        },
      };
    },
    run,
  };
};

/** The browser names a server; on this line there is only one. */
const HELLO = Buffer.from([5, 0]);
const CONNECTED = Buffer.from([5, 0, 0, 1, 0, 0, 0, 0, 0, 0]);

export const openSlowLine = async ({ to, ...speed }: LineOptions): Promise<SlowLine> => {
  const up = createLane(speed);
  const down = createLane(speed);
  const phones = new Set<Socket>();
  let socketBytes = 0;

  const join = async (phone: Socket): Promise<void> => {
    await once(phone, 'data');
    phone.write(HELLO);
    await once(phone, 'data');
    const server = connect(to, '127.0.0.1');
    const [upward, downward] = [up.open(server), down.open(phone)];
    // Nothing can be sent before the line is open, and that takes one way there and back.
    setTimeout(() => downward.write(CONNECTED), speed.delayMs / 2);
    phone.on('data', upward.write);
    phone.on('end', upward.end);
    let isDatabase = false;
    phone.once('data', request => {
      isDatabase = request.includes('Upgrade: websocket');
    });
    server.on('data', data => {
      if (isDatabase) socketBytes += data.length;
      downward.write(data);
    });
    server.on('end', downward.end);
    phone.on('close', () => {
      upward.drop();
      downward.drop();
      server.destroy();
    });
    server.on('error', () => phone.destroy());
  };

  const listener = createServer({ allowHalfOpen: true }, phone => {
    phones.add(phone);
    phone.on('close', () => phones.delete(phone));
    phone.on('error', () => phone.destroy());
    phone.setNoDelay();
    join(phone).catch(() => phone.destroy());
  });
  listener.listen(0, '127.0.0.1');
  await once(listener, 'listening');
  const { port } = listener.address() as AddressInfo;
  return {
    port,
    proxy: { server: `socks5://127.0.0.1:${port}` },
    change: next => {
      Object.assign(speed, next);
      void up.run();
      void down.run();
    },
    socketBytes: () => socketBytes,
    close: () => {
      listener.close();
      for (const phone of phones) phone.destroy();
    },
  };
};
