import { alertCategory } from '../../src/domain/alerts/alertPrefs';
import { explainSkippedAlert } from '../../src/domain/alerts/explainSkippedAlert';
import { MAX_BODY, MAX_TITLE, type PushPayload } from '../../src/domain/alerts/pushPayload';
import { DAY_MS } from '../../src/domain/base/time';
import type { NotificationPrefs } from '../../src/domain/people/user';
import { loadSigningKey } from '../accounts/signingKey';
import { breathe } from '../base/breathe';
import { hasAccount } from '../database/caller';
import type { Database } from '../database/database';
import { callPhones } from './callPhones';
import { type Device, devicesOf } from './devices';
import { inboxWrites } from './inbox';
import { loadPushKeys } from './keys';
import { kindOfTag, type LogLine, logPushes, NO_PHONE, namesText } from './log';
import { createOffers, type Offers } from './offers';
import { createCallPhone, type Failure } from './phone';
import { createPhoneMemory } from './phoneMemory';
import { type Post, postToPhone } from './post';

/** One alert for one person. */
export interface Message {
  name: string;
  payload: PushPayload;
  /** Why this person's phones stay silent; the inbox gets it all the same. */
  hush?: string | null;
}

export interface Delivery {
  /** How many people have a device. */
  people: number;
  sent: number;
  failed: number;
  /** Those of the failed that are gone for good. */
  removed: number;
}

export interface Terms {
  /** Game time until which a phone that is switched off now still gets it; a day when missing. */
  until?: number;
  /** The match that it is about, for the log. */
  match?: string;
}

/** Tells people something, on their phones and in their inboxes. */
export interface Push {
  /** The same for everybody; resolves when all phones have it, or won't. */
  notify(names: readonly string[], payload: PushPayload, terms?: Terms): Promise<Delivery>;
  /** Resolves as soon as the inboxes have it; the phones take longer. */
  deliver(messages: readonly Message[], terms?: Terms): Promise<{ phones: Promise<Delivery> }>;
  offers: Offers;
  /** The key by which browsers subscribe. */
  publicKey: string;
  /** Resolves when no phone is being called any more. */
  settled(): Promise<void>;
  close(): Promise<void>;
}

interface Options {
  folder: string;
  database: Database;
  clock(): number;
  /** The server's own address. */
  origin: string;
  post?: Post;
}

interface Call extends Omit<Message, 'hush'> {
  device: Device;
}

/** People whose inboxes are written in one go, so that nobody's account can vanish halfway. */
const PORTION = 25;
const MAX_LABEL = 40;
const RESTS: Failure = { why: 'no answer lately; tried again after an hour' };
/** When somebody's phones were last reached, and when and why they last weren't. */
export const PHONE_STATES = 'server_private/push';

const fitted = (payload: PushPayload): PushPayload => ({
  ...payload,
  title: payload.title.slice(0, MAX_TITLE),
  body: payload.body.slice(0, MAX_BODY),
});

export const openPush = async ({
  folder,
  database,
  clock,
  origin,
  post = postToPhone,
}: Options): Promise<Push> => {
  const keys = await loadPushKeys(folder);
  const offers = createOffers(await loadSigningKey(folder, 'offers.key'));
  await database.write('cache_v2/push_public', { key: keys.publicKey });
  const callPhone = createCallPhone(keys, origin, post);
  const memory = createPhoneMemory(clock);
  const closing = new AbortController();
  const underWay = new Set<Promise<unknown>>();

  /** Unless the device has subscribed anew in the meantime. */
  const remove = async ({ path, record }: Device): Promise<void> => {
    await database.transact(path, stored =>
      (stored as { ts?: number } | null)?.ts === record.ts ? null : undefined,
    );
  };

  /** The team's messages pass every switch but the pause; a way back into an account passes that, too. */
  const pauseOf = (name: string, tag: string): string | null => {
    if (alertCategory(tag) !== null) return null;
    const prefs = database.read(`app_data/users/${name}/notifPrefs`) as NotificationPrefs | null;
    return explainSkippedAlert(prefs, tag, clock());
  };

  const callAll = async (
    calls: readonly Call[],
    { until, match }: Required<Terms>,
  ): Promise<Delivery> => {
    const people = new Set(calls.map(({ name }) => name)).size;
    const delivery: Delivery = { people, sent: 0, failed: 0, removed: 0 };
    const lines: LogLine[] = [];

    const call = async ({ name, payload, device }: Call): Promise<boolean> => {
      if (closing.signal.aborted) return false;
      const seconds = Math.max(0, Math.round((until - clock()) / 1000));
      const failure = memory.isResting(device)
        ? RESTS
        : await callPhone(device, payload, seconds, closing.signal);
      const ts = clock();
      const why = failure ? `FAILED ${failure.why}` : 'SENT';
      const { ua } = device.record;
      const via = typeof ua === 'string' ? ua.slice(0, MAX_LABEL) : '';
      lines.push({ ts, type: kindOfTag(payload.tag), match, who: name, why, via });
      delivery[failure ? 'failed' : 'sent'] += 1;
      await database.writeAll(
        failure
          ? {
              [`${PHONE_STATES}/${name}/lastFail`]: ts,
              [`${PHONE_STATES}/${name}/err`]: failure.why,
            }
          : { [`${PHONE_STATES}/${name}/lastOk`]: ts },
      );
      if (failure?.isGone) {
        delivery.removed += 1;
        await remove(device);
      }
      return !failure?.isSilent;
    };
    await callPhones(calls, memory, call);
    await logPushes(database, lines);
    return delivery;
  };

  const deliver: Push['deliver'] = async (
    messages,
    { until = clock() + DAY_MS, match = '' } = {},
  ) => {
    const ts = clock();
    const calls: Call[] = [];
    const lines: LogLine[] = [];
    const withoutPhone: string[] = [];
    const log = (who: string, why: string): void => {
      lines.push({ ts, type: kindOfTag(messages[0]!.payload.tag), match, who, why });
    };
    for (let start = 0; start < messages.length; start += PORTION) {
      await breathe();
      const writes: Record<string, unknown> = {};
      for (const { name, payload: given, hush } of messages.slice(start, start + PORTION)) {
        if (!hasAccount(database, name)) continue;
        const payload = fitted(given);
        Object.assign(writes, inboxWrites(database, name, payload, ts));
        if (hush) {
          log(name, hush);
          continue;
        }
        const devices = devicesOf(database, name);
        calls.push(...devices.map(device => ({ name, payload, device })));
        if (!devices.length) withoutPhone.push(name);
      }
      await database.writeAll(writes);
    }
    if (withoutPhone.length) log(namesText(withoutPhone), NO_PHONE);
    await logPushes(database, lines);
    const phones = callAll(calls, { until, match });
    const done = phones.catch(error => console.error('Alerts could not be sent:', error));
    underWay.add(done);
    done.finally(() => underWay.delete(done));
    return { phones };
  };

  const settled = async (): Promise<void> => {
    while (underWay.size) await Promise.all(underWay);
  };

  return {
    notify: async (names, payload, terms) => {
      const messages = names.map(name => ({ name, payload, hush: pauseOf(name, payload.tag) }));
      return (await deliver(messages, terms)).phones;
    },
    deliver,
    offers,
    publicKey: keys.publicKey,
    settled,
    close: async () => {
      closing.abort();
      await settled();
    },
  };
};
