import { lookup } from 'node:dns';
import { request } from 'node:https';
import { BlockList, isIP, type LookupFunction } from 'node:net';

/** One encrypted message on its way to a push service. */
export interface PushRequest {
  endpoint: string;
  headers: Readonly<Record<string, string | number>>;
  body: Buffer;
}

/** Answers the status. Anything that keeps the message from its way is thrown. */
export type Post = (request: PushRequest, signal: AbortSignal) => Promise<number>;

const DEADLINE_MS = 10_000;

/** Addresses of this machine, of its network and of no one at all. */
const RESERVED = new BlockList();
for (const subnet of [
  '0.0.0.0/8',
  '10.0.0.0/8',
  '100.64.0.0/10',
  '127.0.0.0/8',
  '169.254.0.0/16',
  '172.16.0.0/12',
  '192.0.0.0/24',
  '192.0.2.0/24',
  '192.168.0.0/16',
  '198.18.0.0/15',
  '198.51.100.0/24',
  '203.0.113.0/24',
  '224.0.0.0/3',
]) {
  const [address = '', bits] = subnet.split('/');
  RESERVED.addSubnet(address, Number(bits), 'ipv4');
}
// These carry an IPv4 address inside, or are for examples.
for (const [address, bits] of [
  ['2001::', 32],
  ['2001:db8::', 32],
  ['2002::', 16],
] as const) {
  RESERVED.addSubnet(address, bits, 'ipv6');
}
/** The part of IPv6 that leads anywhere. */
const WORLDWIDE = new BlockList();
WORLDWIDE.addSubnet('2000::', 3, 'ipv6');

export const isPublicAddress = (address: string): boolean =>
  isIP(address) === 4
    ? !RESERVED.check(address, 'ipv4')
    : WORLDWIDE.check(address, 'ipv6') && !RESERVED.check(address, 'ipv6');

/** Judges the very addresses that the connection is made to: a name may lead elsewhere the next moment. */
const lookUpPublic: LookupFunction = (host, options, answer) =>
  lookup(host, { ...options, all: true }, (error, addresses) => {
    if (error) return answer(error, []);
    if (!addresses.length || !addresses.every(({ address }) => isPublicAddress(address))) {
      return answer(new Error('its address is not a public one'), []);
    }
    const { address, family } = addresses[0]!;
    return options.all ? answer(null, addresses) : answer(null, address, family);
  });

/** Push services have names, and listen where https does. */
const serviceOf = (endpoint: string): URL => {
  const url = URL.canParse(endpoint) ? new URL(endpoint) : null;
  const isService =
    url?.protocol === 'https:' &&
    !url.port &&
    !url.username &&
    !url.password &&
    // A number of any spelling has become a plain address by now, and IPv6 is in brackets.
    !isIP(url.hostname) &&
    !url.hostname.startsWith('[');
  if (!isService) throw new Error('its address is no push service');
  return url;
};

/**
 * Anybody can store any address as their phone's, so this runs no errands: it goes to public places only,
 * follows nobody elsewhere, and reads nothing but the status.
 */
export const postToPhone: Post = ({ endpoint, headers, body }, signal) =>
  new Promise((done, failed) => {
    const { hostname, pathname, search } = serviceOf(endpoint);
    const sent = request(
      {
        method: 'POST',
        hostname,
        path: pathname + search,
        headers,
        lookup: lookUpPublic,
        agent: false,
        signal: AbortSignal.any([signal, AbortSignal.timeout(DEADLINE_MS)]),
      },
      response => {
        done(response.statusCode ?? 0);
        response.destroy();
      },
    );
    sent.on('error', error =>
      failed(error.name === 'AbortError' ? new Error('no answer in time') : error),
    );
    sent.end(body);
  });
