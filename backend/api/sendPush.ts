/*
 * Answers the owner's requests in three ways, chosen by the kind in the body: it lists the people,
 * sends a written message, or sends the owner a sample of a match offer. A message passes its
 * checks, gets its receivers and goes out through sendOnce, which asks told whether its tag is
 * new. The newest message stays in memory with its promise, so a repeated request waits for the
 * same delivery; older ones are known by their tag alone.
 */
import type { PushPayload } from '../../src/domain/alerts/pushPayload';
import { DEFAULT_BRAND } from '../../src/domain/app/brand';
import { asText } from '../../src/domain/base/asText';
import { isSecureLink, localUrl } from '../../src/domain/base/links';
import { toList } from '../../src/domain/base/toList';
import { matchTime } from '../../src/domain/match/matchStates';
import { normalizeMatches } from '../../src/domain/match/normalizeMatch';
import type { UserRecord } from '../../src/domain/people/user';
import { quickPickMatches } from '../../src/domain/picks/quickPredict';
import { hasAccount, isBanned } from '../database/caller';
import { DEVICES, devicesOf } from '../push/devices';
import { offerAlert } from '../push/offers';
import { type Delivery, PHONE_STATES } from '../push/push';
import { createTold } from '../push/told';
import { type Call, type MakeEndpoints, refuse, reply } from './endpoint';

const USERS = 'app_data/users';

const text = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

/** The owner's own messages: to one person, or to everybody who has a phone with notifications on. */
export const sendPushEndpoints: MakeEndpoints = ({ database, push, clock }) => {
  const { read, keys } = database;
  const told = createTold(database);
  /** The newest message: whoever asks again because the answer got lost is told what became of it. */
  let last: { id: string; delivery: Promise<Delivery | null> } | undefined;

  /** Those who can be reached come first. */
  const people = () =>
    keys(USERS)
      .map(name => ({
        name,
        devices: devicesOf(database, name).length,
        ...(read(`${PHONE_STATES}/${name}`) as object | null),
      }))
      .sort(
        (a, b) =>
          Number(b.devices > 0) - Number(a.devices > 0) ||
          a.name.localeCompare(b.name, undefined, { sensitivity: 'base' }),
      );

  // Apart from the owner's own, the names come from the stored accounts or devices and not from
  // the body, so an unknown name or audience gives an empty list. For 'all', names that have
  // devices but no account are left out.
  const receivers = ({ audience, name }: Call['body'], owner: string): string[] => {
    if (audience === 'me') return [owner];
    if (audience === 'user') return keys(USERS).filter(other => other === name);
    if (audience !== 'all') return [];
    return keys(DEVICES).filter(other => hasAccount(database, other) && !isBanned(database, other));
  };

  /** Null when it was sent before. */
  const sendOnce = async (
    names: readonly string[],
    payload: PushPayload,
  ): Promise<Delivery | null> =>
    (await told.begin(payload.tag, clock())) ? push.notify(names, payload) : null;

  const sendMessage = async ({ body, caller }: Call): Promise<Response> => {
    const [title, words, image, url] = [body.title, body.body, body.image, body.url].map(text);
    const id = asText(body.id);
    if (!title && !words) return refuse(400, 'Write a title or a message first.');
    // A link that localUrl would change is refused, not mended.
    if (!url || localUrl(url) !== url) return refuse(400, 'Choose a page of the app to open.');
    if (image && !isSecureLink(image)) {
      return refuse(400, 'The picture link must start with https://');
    }
    // The id becomes the tag, such as msg:42 for 42, by which a repeat is known.
    if (!/^\d{1,16}$/.test(id)) return refuse(400, 'That request could not be read.');
    const names = receivers(body, caller!.name);
    // An empty list is an error just for a named person: 'all' with no phones goes on and reports
    // its delivery.
    if (body.audience === 'user' && !names.length) {
      return refuse(404, 'There is no account of that name.');
    }
    if (last?.id !== id) {
      const payload = {
        title: title || DEFAULT_BRAND.name,
        body: words ?? '',
        tag: `msg:${id}`,
        url,
        ...(image ? { image } : {}),
      };
      // Set before anything is awaited: a second request with the same id that comes in meanwhile
      // finds it here and starts no second delivery. After messages 5 and 6, a repeat of 5 no
      // longer matches, so told has to recognise it, and the answer is 409.
      last = { id, delivery: sendOnce(names, payload) };
    }
    const delivery = await last.delivery;
    return delivery
      ? reply({ ok: true, ...delivery })
      : refuse(409, 'This message was sent already.');
  };

  const sendSample = async ({ caller }: Call): Promise<Response> => {
    const { name } = caller!;
    const user = read(`${USERS}/${name}`) as UserRecord | null;
    const now = clock();
    const matches = toList(user?.leagues).flatMap(league =>
      normalizeMatches(toList(read(`cache_v2/fixtures/${league}/data`))),
    );
    const [match] = quickPickMatches(user, matches, now, Number.POSITIVE_INFINITY);
    if (!match) return refuse(404, 'None of your matches is open for a prediction.');
    // The offer is made out to the owner and this match, and /api/quick-predict checks such
    // offers: a choice made on the sample goes on to lockPick like any other.
    const payload = { ...offerAlert(match, now), qp: push.offers.make(name, match) };
    const { sent } = await push.notify([name], payload, { until: matchTime(match) });
    return reply({ ok: true, match: payload.title, sent });
  };

  return [
    {
      method: 'POST',
      path: '/api/send-push',
      who: 'owner',
      answer: call => {
        const { kind } = call.body;
        if (kind === 'people') return reply({ ok: true, people: people() });
        if (kind === 'sample') return sendSample(call);
        if (kind === 'custom') return sendMessage(call);
        return refuse(400, 'Unknown request.');
      },
    },
  ];
};
