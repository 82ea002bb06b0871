import type { QuickPredictOffer } from '../src/domain/alerts/pushPayload';

declare const self: ServiceWorkerGlobalScope;

/** What a notification remembers for the tap on it. */
export interface NotificationData {
  url?: string;
  qp?: QuickPredictOffer;
  /** For the one notification that gathers a match's news: the match's id, and the lines, newest on top. */
  group?: string;
  lines?: string[];
}

/** With the parts that browsers know and the types don't list. */
interface Options extends NotificationOptions {
  actions?: { action: string; title: string }[];
  image?: string;
  /** Sounds again when it takes the place of an older one. */
  renotify?: boolean;
  data: NotificationData;
}

const MAX_TITLE = 80;

export const notify = (title: string, { tag, ...options }: Options): Promise<void> =>
  self.registration.showNotification(title.slice(0, MAX_TITLE), {
    icon: '/api/brand-icon?k=i192',
    badge: '/api/brand-icon?k=i96',
    ...(tag && { tag, renotify: true }),
    ...options,
  } as NotificationOptions);
