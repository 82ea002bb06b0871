import { useRef, useState } from 'preact/hooks';
import { onReconnect } from '../../core/line/line';
import { createQueue } from '../../domain/base/createQueue';
import { sameJson } from '../../domain/base/sameJson';
import { callMailApi, type EmailPrefs, type EmailTopic, type MailReply } from './callMailApi';

type Change = Partial<Record<EmailTopic, boolean>>;

/**
 * The topics that somebody wants e-mails about. A tap shows at once. The server only takes all topics together, so
 * changes are sent one after another, each based on what is stored by then. If one is refused, only it is undone.
 */
export const useEmailTopics = (
  stored: EmailPrefs,
  say: (text?: string) => void,
  call = callMailApi,
) => {
  const accepted = useRef(stored);
  const [inTurn] = useState(createQueue);
  /** The last tap on each topic: earlier ones that got lost no longer matter. */
  const last = useRef<Partial<Record<EmailTopic, Change>>>({});
  const [underway, setUnderway] = useState<readonly Change[]>([]);
  const prefs: EmailPrefs = Object.assign({}, accepted.current, ...underway);

  const put = async (change: Change): Promise<MailReply> => {
    const now = await call({ action: 'prefs-get' });
    if (!now.ok || !now.prefs) return now;
    const next = { ...now.prefs, ...change };
    const answer = sameJson(next, now.prefs)
      ? now
      : await call({ action: 'prefs-set', prefs: next });
    if (answer.ok) accepted.current = next;
    return answer;
  };

  /** Nobody knows whether a lost change is stored: once the connection is back, `meant` is what gets stored. */
  const settleLater = (topic: EmailTopic, change: Change, meant: Change): void => {
    const stop = onReconnect(() => {
      stop();
      void inTurn(async () => {
        if (last.current[topic] !== change) return;
        const { isLost } = await put(meant);
        if (isLost) settleLater(topic, change, meant);
      });
    });
  };

  const send = async (topic: EmailTopic, change: Change, page: string): Promise<void> => {
    const before = { [topic]: accepted.current[topic] };
    const first = await put(change);
    // It may be that only the answer got lost.
    const { ok, error, isLost } = first.isLost ? await put(change) : first;
    setUnderway(all => all.filter(other => other !== change));
    say(ok ? 'Saved.' : error);
    // People who were told that it isn't stored must find it so. Those who had left the page weren't told: theirs is
    // stored later.
    if (isLost) settleLater(topic, change, location.hash === page ? before : change);
  };
  const toggle = (topic: EmailTopic): void => {
    const change = { [topic]: !prefs[topic] };
    const page = location.hash;
    last.current[topic] = change;
    setUnderway(all => [...all, change]);
    void inTurn(() => send(topic, change, page));
  };
  return { prefs, toggle };
};
