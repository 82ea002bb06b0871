import type { IncomingMessage } from 'node:http';
import { isIP } from 'node:net';
import { networkInterfaces } from 'node:os';

/** The names under which people reach the server. */
export interface Address {
  /** What links begin with, such as `http://localhost:3000`. */
  origin: string;
  /** Whether a request is meant for this server: a foreign site can point its own name at this machine. */
  isMeant(request: IncomingMessage): boolean;
  /** Whether a socket was opened by a page of this server, or by a program, which names no page. */
  isFromOwnPage(request: IncomingMessage): boolean;
  /** Network address of the device that asks; for IPv6, only the half that stands for its connection. */
  deviceOf(request: IncomingMessage): string;
}

export interface AddressOptions {
  /** Where to listen. Without it, only this machine reaches the server; `0.0.0.0` lets everybody in. */
  host?: string;
  /** Such as `https://example.org`: the address that people use, when a proxy passes everything on to this server. */
  publicOrigin?: string;
}

/** Only programs on this machine can reach it. */
export const LOCAL_HOST = '127.0.0.1';
const LOCAL_NAMES = ['localhost', LOCAL_HOST, '[::1]'];
const EVERYWHERE = ['0.0.0.0', '::'];
const isLocal = (address: string): boolean => /^(?:::ffff:)?127\.|^::1$/.test(address);

/** With IPv6, each connection has countless addresses: somebody who changes theirs still counts as the same. */
const lineOf = (address: string): string => {
  if (isIP(address) !== 6 || address.includes('.') || address.startsWith('fe80')) return address;
  const [start = '', end = ''] = address.split('::').map(part => part.split(':').filter(Boolean));
  const gap = Array(Math.max(0, 8 - start.length - end.length)).fill('0');
  return [...start, ...gap, ...end].slice(0, 4).join(':');
};

/** This machine's address for others on the same network. */
const houseAddress = (): string => {
  const addresses = Object.values(networkInterfaces())
    .flatMap(each => each ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => address);
  // Virtual machines bring networks of their own.
  return addresses.find(address => address.startsWith('192.168.')) ?? addresses[0] ?? 'localhost';
};

const nameFor = (host: string | undefined): string => {
  if (!host || LOCAL_NAMES.includes(host)) return 'localhost';
  if (EVERYWHERE.includes(host)) return houseAddress();
  return isIP(host) === 6 ? `[${host}]` : host;
};

const NAMELESS =
  'A request came without the header X-Forwarded-For. If it came through your proxy, let the proxy add it: until then all people count as one, and a stranger who guesses passwords locks everybody out.';

export const createAddress = (port: number, { host, publicOrigin }: AddressOptions): Address => {
  const origin = publicOrigin ?? `http://${nameFor(host)}:${port}`;
  const names = [...LOCAL_NAMES, new URL(origin).hostname];
  let isWarned = false;

  return {
    origin,
    isMeant: ({ headers }) => {
      const asked = `http://${headers.host}`;
      const hostname = URL.canParse(asked) ? new URL(asked).hostname : '';
      // A foreign site always comes with a name, never with a number.
      const isNumber = isIP(hostname.replace(/^\[|\]$/g, '')) > 0;
      return names.includes(hostname) || (host !== undefined && isNumber);
    },
    isFromOwnPage: ({ headers }) =>
      headers.origin === undefined ||
      headers.origin === origin ||
      (URL.canParse(headers.origin) && new URL(headers.origin).host === headers.host),
    deviceOf: ({ socket, headers }) => {
      const address = socket.remoteAddress ?? '';
      if (!publicOrigin || !isLocal(address)) return lineOf(address);
      // The proxy adds the address that it sees at the end; anybody may have written what comes before.
      const passedOn = String(headers['x-forwarded-for'] ?? '')
        .split(',')
        .at(-1)
        ?.trim();
      if (!passedOn && !isWarned) {
        isWarned = true;
        console.warn(NAMELESS);
      }
      return lineOf(passedOn || address);
    },
  };
};
