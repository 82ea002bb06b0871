import { randomBytes } from 'node:crypto';
import type { Duplex } from 'node:stream';
import type { WebSocket } from 'ws';
import type { Message } from './parcels';

/**
 * Writes messages to a client, no faster than it reads: the system itself keeps megabytes for each line, and hundreds
 * of lines that nobody reads would leave nothing for others. What is packed are the same bytes for everybody.
 */
export interface Outlet {
  send(message: Message): void;
  /** Bytes that the client has not read yet, as far as is known. */
  untaken(): number;
  /** For how long the client has read nothing of what waits for it, in ms. */
  stuckFor(): number;
  /** Does so by itself after each stretch. */
  askWhetherTaken(): void;
  /** Closes the line behind the last message. */
  close(): void;
}

interface Options {
  socket: WebSocket;
  /** What the socket writes to. */
  stream: Duplex;
  /** Bytes that may be on their way at this moment. */
  most(): number;
  /** Gets the bytes that have come to wait, or, below zero, that were taken. */
  changed(bytes: number): void;
}

/** Each time this many bytes have been sent, the client is asked whether it has read them. */
const STRETCH = 32 * 1024;

/** A long message goes out in several frames, so that the question fits in between. */
const TEXT = 1;
const PACKED = 0x40;
const LAST = 0x80;
/** Ends a packed message: the client adds the rest of an empty block. */
const PACKED_END = Buffer.from([0]);

const head = (kind: number, length: number): Buffer => {
  if (length < 126) return Buffer.from([kind, length]);
  const bytes = Buffer.from([kind, 126, 0, 0]);
  bytes.writeUInt16BE(length, 2);
  return bytes;
};

/** Words that stand in a packed message as they are. */
const unpacked = (text: string): Buffer => {
  const length = Buffer.byteLength(text);
  const block = Buffer.alloc(5 + length);
  block.writeUInt16LE(length, 1);
  block.writeUInt16LE(length ^ 0xffff, 3);
  block.write(text, 5);
  return block;
};

const inStretches = (bytes: Buffer): Buffer[] =>
  Array.from({ length: Math.ceil(bytes.length / STRETCH) }, (_, place) =>
    bytes.subarray(place * STRETCH, (place + 1) * STRETCH),
  );

export const createOutlet = ({ socket, stream, most, changed }: Options): Outlet => {
  const unpacks = socket.extensions !== '';
  const waiting: { kind: number; bytes: Buffer }[] = [];
  /** Bytes so far: handed in, sent, and read by the client. */
  let given = 0;
  let sent = 0;
  let taken = 0;
  /** When the client had last read something, or nothing waited for it. */
  let since = 0;
  const questions: { word: string; sent: number }[] = [];
  let isClosing = false;

  const askWhetherTaken = (): void => {
    if (questions.at(-1)?.sent !== sent) {
      // Nobody guesses it who hasn't read up to there.
      questions.push({ word: randomBytes(6).toString('base64'), sent });
    }
    socket.ping(questions.at(-1)!.word);
  };

  const sendOn = (): void => {
    if (socket.readyState !== socket.OPEN) return;
    stream.cork();
    while (waiting.length && sent - taken < most()) {
      const { kind, bytes } = waiting.shift()!;
      stream.write(head(kind, bytes.length));
      stream.write(bytes);
      sent += bytes.length;
      if (sent - (questions.at(-1)?.sent ?? taken) >= STRETCH) askWhetherTaken();
    }
    stream.uncork();
    if (isClosing && !waiting.length) socket.close();
  };

  socket.on('pong', answer => {
    const place = questions.findIndex(({ word }) => word === String(answer));
    const [question] = questions.splice(0, place + 1).slice(-1);
    if (!question) return;
    const bytes = question.sent - taken;
    taken = question.sent;
    since = performance.now();
    changed(-bytes);
    sendOn();
  });

  const send = (parts: readonly Buffer[], kind = TEXT): void => {
    // What nobody will read would count for ever.
    if (isClosing || socket.readyState !== socket.OPEN) return;
    if (!waiting.length) since = performance.now();
    const frames = parts.flatMap(inStretches);
    for (const [place, bytes] of frames.entries()) {
      const isLast = place === frames.length - 1;
      waiting.push({ kind: (place ? 0 : kind) | (isLast ? LAST : 0), bytes });
      given += bytes.length;
      changed(bytes.length);
    }
    sendOn();
  };

  return {
    send: message => {
      if (typeof message === 'string') {
        send([Buffer.from(message)]);
        return;
      }
      const [before, { text, packed }, after] = message;
      if (unpacks && packed) {
        const end = Buffer.concat([unpacked(after), PACKED_END]);
        send([unpacked(before), packed, end], TEXT | PACKED);
      } else {
        send([Buffer.from(before), text, Buffer.from(after)]);
      }
    },
    untaken: () => given - taken,
    stuckFor: () => (waiting.length ? performance.now() - since : 0),
    askWhetherTaken,
    close: () => {
      isClosing = true;
      sendOn();
    },
  };
};
