import type { PushPayload, QuickPredictOffer } from '../src/domain/alerts/pushPayload';
import { mutedMatch } from '../src/domain/alerts/workerCaches';
import { inOrder } from './inOrder';
import { type NotificationData, notify } from './notify';

declare const self: ServiceWorkerGlobalScope;

const MOST_LINES = 6;
const MAX_LINE = 120;
const MAX_SIDE = 14;
const MAX_BUTTON = 20;
const MAX_TEAM = 18;

const isMuted = async (group: string): Promise<boolean> => {
  const { cache, path } = mutedMatch(group);
  try {
    return Boolean(await (await caches.open(cache)).match(path));
  } catch {
    return false;
  }
};

const shownLines = async (tag: string): Promise<string[]> => {
  try {
    const [shown] = await self.registration.getNotifications({ tag });
    const { lines } = (shown?.data ?? {}) as NotificationData;
    return lines ?? [];
  } catch {
    return [];
  }
};

/** All news of a match goes into one notification, with the newest on top. */
export const showMatchUpdate = inOrder(async ({ group = '', head, title, line = '', url }) => {
  if (await isMuted(group)) return;
  const tag = `m:${group}`;
  const lines = [line.slice(0, MAX_LINE), ...(await shownLines(tag))].slice(0, MOST_LINES);
  await notify(head || title, {
    body: lines.join('\n'),
    tag,
    actions: [{ action: 'mute', title: 'Mute this match' }],
    data: { url, lines, group },
  });
});

const winButton = ({ labels }: QuickPredictOffer, side: 'W' | 'L') => ({
  action: side,
  title: `${String(labels?.[side] || side).slice(0, MAX_SIDE)} win`.slice(0, MAX_BUTTON),
});

const DRAW_BUTTON = { action: 'D', title: 'Draw' };

/** Phones with room for two buttons get the draw in a notification of its own. */
const showDraw = (qp: QuickPredictOffer): Promise<void> => {
  const [home, away] = [qp.labels?.W, qp.labels?.L].map(team =>
    String(team ?? '').slice(0, MAX_TEAM),
  );
  return notify(`Draw? ${home} v ${away}`, {
    body: 'Not either side? Lock a draw.',
    tag: `qpd:${qp.matchId}`,
    actions: [DRAW_BUTTON],
    data: { url: `/#/predict?m=${qp.matchId}`, qp },
  });
};

/** The match that must have begun, as there is such an alert about it. */
const begunMatch = ({ group, tag }: PushPayload): string | undefined =>
  group || /^miss:(.+)/.exec(tag)?.[1];

/** An offer stays until it is answered, and nobody can answer it any more once the match has begun. */
export const dropOffer = async (payload: PushPayload): Promise<void> => {
  const match = begunMatch(payload);
  if (!match) return;
  for (const tag of [`qp:${match}`, `qpd:${match}`]) {
    const [shown] = await self.registration.getNotifications({ tag });
    if ((shown?.data as NotificationData | undefined)?.qp) shown!.close();
  }
};

export const showAlert = async (payload: PushPayload): Promise<void> => {
  const { title, body, tag, image, url, qp } = payload;
  const hasRoom = (Notification.maxActions || 3) >= 3;
  const options = { body, tag, image, data: { url, qp } };
  if (!qp) return notify(title, options);
  const [home, away] = [winButton(qp, 'W'), winButton(qp, 'L')];
  await Promise.allSettled([
    !hasRoom && showDraw(qp),
    notify(title, {
      ...options,
      actions: hasRoom ? [home, DRAW_BUTTON, away] : [home, away],
      requireInteraction: true,
    }),
  ]);
};
