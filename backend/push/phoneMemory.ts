import { HOUR_MS } from '../../src/domain/base/time';
import type { Device } from './devices';

/** A phone that gave no answer this many times in a row is left alone for a while. */
const MOST_SILENCES = 2;
const REST_MS = HOUR_MS;
const MOST_KNOWN = 100_000;

/** Which phones, and which push services, answered when they were called. */
export interface PhoneMemory {
  /** How often in a row a phone has given no answer; undefined for one that was never called. */
  silences(device: Device): number | undefined;
  isResting(device: Device): boolean;
  /** Whether this phone's push service has ever answered, for any phone. */
  isServiceKnown(device: Device): boolean;
  note(device: Device, hasAnswered: boolean): void;
}

export const serviceOf = ({ record: { endpoint } }: Device): string =>
  typeof endpoint === 'string' && URL.canParse(endpoint) ? new URL(endpoint).host : '';

export const createPhoneMemory = (clock: () => number): PhoneMemory => {
  /** By path, the latest call last. */
  const phones = new Map<string, { silences: number; at: number }>();
  const services = new Set<string>();

  return {
    silences: ({ path }) => phones.get(path)?.silences,
    isResting: ({ path }) => {
      const { silences, at } = phones.get(path) ?? { silences: 0, at: 0 };
      return silences >= MOST_SILENCES && Math.abs(clock() - at) < REST_MS;
    },
    isServiceKnown: device => services.has(serviceOf(device)),
    note: (device, hasAnswered) => {
      const { path } = device;
      const silences = hasAnswered ? 0 : (phones.get(path)?.silences ?? 0) + 1;
      phones.delete(path);
      phones.set(path, { silences, at: clock() });
      if (hasAnswered) services.add(serviceOf(device));
      // Anybody can make up phones and services.
      for (const known of [phones, services]) {
        const [oldest] = known.keys();
        if (known.size > MOST_KNOWN) known.delete(oldest!);
      }
    },
  };
};
