import { HOUR_MS } from '../base/time';
import type { InboxEntry } from '../people/user';

/** A device that gets alerts, as stored at `app_data/push/<name>/<id>`. */
export interface PushSubscriptionRecord {
  endpoint: string;
  /** Only for a browser. */
  keys?: { p256dh: string; auth: string };
  /** The server's public key that the browser subscribed with. */
  key?: string;
  /** Only for the Android app. */
  fcm?: string;
  platform?: 'android';
  /** Browser and system, such as "Chrome · Android". */
  ua?: string;
  ts?: number;
  /** The Android app can show the buttons of an offer, and has all its alert channels. */
  qpv?: 1;
  chv?: 1;
}

/** Lets a notification lock a pick: one signature of the server for each choice. */
export interface QuickPredictOffer {
  name: string;
  matchId: number | string;
  leagueId: number | string;
  /** Kick-off, in ms. */
  exp: number;
  sigs: { W: string; D: string; L: string };
  /** The two teams. */
  labels: { W: string; L: string };
}

/** What the background worker gets. */
export interface PushPayload {
  title: string;
  body: string;
  /** A newer notification takes the place of an older one with the same tag. */
  tag: string;
  /** Where a tap leads. */
  url: string;
  image?: string;
  /** All news of a match goes into one notification: the match's id, the heading, and the line to add. */
  group?: string;
  head?: string;
  line?: string;
  qp?: QuickPredictOffer;
}

/** The most characters that an alert shows. */
export const MAX_TITLE = 80;
export const MAX_BODY = 200;

/** How a tag begins -> for how long the alert is true: the match is about to start, its room is open. */
const TRUE_FOR_MS: Readonly<Record<string, number>> = { rem: HOUR_MS, room: 3 * HOUR_MS };

/** When an alert stops being true; undefined for news that stays. */
export const endOf = (
  { tag, qp }: Pick<PushPayload, 'tag' | 'qp'>,
  ts: number,
): number | undefined => {
  const trueFor = TRUE_FOR_MS[tag.split(':')[0]!];
  return qp?.exp ?? (trueFor && ts + trueFor);
};

/** An alert as the inbox keeps it, on the device as on the server. */
export const inboxEntry = (payload: PushPayload, ts: number): InboxEntry => {
  const { title, body, tag, url, image, head, line } = payload;
  const until = endOf(payload, ts);
  return {
    title: (head || title).slice(0, MAX_TITLE),
    body: (line || body).slice(0, MAX_BODY),
    url,
    ...(image ? { image } : {}),
    ts,
    tag,
    ...(until ? { until } : {}),
  };
};
