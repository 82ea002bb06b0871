import type { QuickPredictOffer } from '../src/domain/alerts/pushPayload';
import { mutedMatch } from '../src/domain/alerts/workerCaches';
import type { Choice } from '../src/domain/match/match';
import { type NotificationData, notify } from './notify';
import { postJson } from './postJson';

declare const self: ServiceWorkerGlobalScope;

const FAILED = 'Could not lock your pick';

const isChoice = (action: string): action is Choice => ['W', 'D', 'L'].includes(action);

/** Locks a pick with the app closed, and says what became of it in the place of the offer. */
const lockFromNotification = async (
  offer: QuickPredictOffer,
  choice: Choice,
  tag: string,
): Promise<void> => {
  const place = { tag, data: { url: '/#/predict' } };
  const say = (title: string, body: string) => notify(title, { body, ...place });
  // The badge in the status line is for news, not for errors.
  const fail = (body: string) => notify(FAILED, { body, ...place, badge: undefined });
  const { name, matchId, leagueId, exp, sigs, labels } = offer;
  const pick = { name, matchId, leagueId, exp, choice, sig: sigs[choice] };
  const key = crypto.randomUUID();
  const ask = () => postJson('/api/quick-predict', pick, key);
  // The first answer may have got lost.
  const reply = await ask()
    .catch(ask)
    .catch(() => null);
  if (!reply) return fail('No connection. Tap to open the app and predict there.');
  if (!reply.ok) return fail(String(reply.error || 'Tap to open the app and predict there.'));
  if (reply.already) return say('Already locked', 'You had already locked this match.');
  const pickText = choice === 'D' ? 'a draw' : `${labels?.[choice] || choice} to win`;
  return say('✅ Prediction locked', `${pickText}. Good luck!`);
};

const mute = async (group: string): Promise<void> => {
  const { cache, path } = mutedMatch(group);
  await (await caches.open(cache)).put(path, new Response('1'));
};

/** In a window that is open already, if there is one. */
const openPage = async (url: string): Promise<void> => {
  const [page] = await self.clients.matchAll({ includeUncontrolled: true, type: 'window' });
  if (!page) {
    await self.clients.openWindow(url);
    return;
  }
  // A browser may refuse to bring the window to the front; the page in it changes all the same.
  await page.focus().catch(() => {});
  // A page that was loaded past the worker can't be sent anywhere.
  await page.navigate(url).catch(() => self.clients.openWindow(url));
};

export const onTap = async ({ action, notification }: NotificationEvent): Promise<void> => {
  const { url = '/', qp, group } = (notification.data ?? {}) as NotificationData;
  notification.close();
  if (isChoice(action) && qp) return lockFromNotification(qp, action, notification.tag);
  if (action === 'mute' && group) return mute(group);
  return openPage(url === '/' ? '/#/notifications' : url);
};
