import { generateRequestDetails, type VapidKeys } from 'web-push';
import type { PushPayload, PushSubscriptionRecord } from '../../src/domain/alerts/pushPayload';
import type { Device } from './devices';
import type { Post } from './post';

/** Why a phone did not get an alert. */
export interface Failure {
  why: string;
  /** The phone never will: its push service has forgotten it. */
  isGone?: boolean;
  /** Its push service gave no answer. */
  isSilent?: boolean;
}

/** Hands one alert to one phone; null when it went well. It never throws. */
type CallPhone = (
  device: Device,
  payload: PushPayload,
  /** For how long a phone that is switched off may still get it. */
  seconds: number,
  signal: AbortSignal,
) => Promise<Failure | null>;

const GONE: readonly number[] = [404, 410];
/** Push services don't accept a local address as the sender's. */
const NO_ADDRESS = 'https://trovalo.example';

export const createCallPhone =
  (keys: VapidKeys, origin: string, post: Post): CallPhone =>
  async ({ record }, payload, seconds, signal) => {
    const subject = origin.startsWith('https:') ? origin : NO_ADDRESS;
    const { endpoint, keys: secrets, fcm } = record as PushSubscriptionRecord;
    if (fcm) return { why: 'this server has no way to the Android app' };
    // The record is whatever somebody stored, so anything may be wrong with it.
    try {
      const { headers, body } = generateRequestDetails(
        { endpoint, keys: secrets! },
        JSON.stringify(payload),
        { vapidDetails: { subject, ...keys }, TTL: seconds, urgency: 'high' },
      );
      const status = await post({ endpoint, headers, body }, signal);
      if (status >= 200 && status < 300) return null;
      return { why: `HTTP ${status}`, isGone: GONE.includes(status) };
    } catch (error) {
      return { why: error instanceof Error ? error.message : 'unknown', isSilent: true };
    }
  };
