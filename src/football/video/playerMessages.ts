import { isRecord } from '../../domain/base/isRecord';
import { videoSite } from '../../providers/videoSite';

/** What the embedded player says when a video may not or can not play outside its site. */
export const BLOCKED_VIDEO_CODES: readonly number[] = [100, 101, 150, 152, 153];
export const VIDEO_GONE = 100;

const SITE_ORIGIN = /^https:\/\/(?:[\w-]+\.)*youtube(?:-nocookie)?\.com$/;

const readMessage = (data: unknown): unknown => {
  if (typeof data !== 'string') return data;
  try {
    return JSON.parse(data);
  } catch {
    return null;
  }
};

/** The error code in a message of the embedded player, or null. */
export const parsePlayerErrorCode = (data: unknown): number | null => {
  const message = readMessage(data);
  if (!isRecord(message)) return null;
  const { event, info } = message;
  if (event === 'onError') return Number(info);
  if (event === 'infoDelivery' && isRecord(info) && info.error) return Number(info.error);
  return null;
};

/** Whether a message comes from the video site, or from what stands in for it here. */
export const isPlayerOrigin = (origin: string): boolean =>
  SITE_ORIGIN.test(origin) || origin === new URL(videoSite.embeds).origin;

/** Without this greeting the embedded player keeps its troubles to itself. */
export const greetPlayer = (frame: HTMLIFrameElement): void => {
  const greeting = JSON.stringify({ event: 'listening', id: 1, channel: 'widget' });
  try {
    frame.contentWindow?.postMessage(greeting, new URL(videoSite.embeds).origin);
  } catch {
    // It plays all the same.
  }
};
