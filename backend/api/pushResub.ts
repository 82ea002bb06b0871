import { createHash } from 'node:crypto';
import { isRecord } from '../../src/domain/base/isRecord';
import { isTreeKey } from '../../src/domain/base/jsonTree';
import { DEVICES } from '../push/devices';
import { type MakeEndpoints, refuse, reply } from './endpoint';

const UNKNOWN = 'This device is not known here.';
const MAX_ADDRESS = 1000;
const MAX_KEY = 200;

const isText = (value: unknown, max: number): value is string =>
  typeof value === 'string' && value !== '' && value.length <= max;

/** What a browser says of its subscription, as far as it is needed; null when something is missing. */
const readSubscription = (given: unknown) => {
  const { endpoint, keys } = isRecord(given) ? given : {};
  const { p256dh, auth } = isRecord(keys) ? keys : {};
  const isWhole =
    isText(endpoint, MAX_ADDRESS) &&
    endpoint.startsWith('https://') &&
    isText(p256dh, MAX_KEY) &&
    isText(auth, MAX_KEY);
  return isWhole ? { endpoint, keys: { p256dh, auth } } : null;
};

/** The same id that the page would give the device. */
const idOf = (endpoint: string): string =>
  createHash('sha256').update(endpoint).digest('hex').slice(0, 32);

/** A browser got a new address by itself. Only the device itself knows the id of its old one. */
export const pushResubEndpoints: MakeEndpoints = ({ database, push, clock }) => [
  {
    method: 'POST',
    path: '/api/push-resub',
    answer: async ({ body }) => {
      const { name, oldId, key } = body;
      const isPlace = [name, oldId].every(step => typeof step === 'string' && isTreeKey(step));
      const old = isPlace ? database.read(`${DEVICES}/${name}/${oldId}`) : null;
      if (!isRecord(old) || key !== push.publicKey) return refuse(403, UNKNOWN);
      const subscription = readSubscription(body.subscription);
      if (!subscription) return refuse(400, 'The subscription is incomplete.');
      const id = idOf(subscription.endpoint);
      const devices = `${DEVICES}/${name}`;
      await database.writeAll({
        [`${devices}/${oldId}`]: null,
        [`${devices}/${id}`]: { ...subscription, key, ua: old.ua, ts: clock() },
      });
      return reply({ ok: true, id });
    },
  },
];
