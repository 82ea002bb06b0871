import { useRef, useState } from 'preact/hooks';
import { onReconnect } from '../../core/line/line';
import { sameJson } from '../../domain/base/sameJson';
import { callMailApi, type EmailPrefs, type EmailTopic, type MailReply } from './callMailApi';

type Change = Partial<Record<EmailTopic, boolean>>;

/**
 * The topics that somebody wants letters about. A tap shows at once. The server only takes all topics together,
 * so changes go one after the other, each onto what is stored by then: one that is refused takes back itself alone.
 */
export const useEmailTopics = (
  stored: EmailPrefs,
  say: (text?: string) => void,
  call = callMailApi,
) => {
  const accepted = useRef(stored);
  const queue = useRef(Promise.resolve());
  /** The last tap on each topic: what was lost before it is of no interest. */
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

  /** Of a lost change nobody knows whether it is stored: once there is a line, what is `meant` is. */
  const settleLater = (topic: EmailTopic, change: Change, meant: Change): void => {
    const stop = onReconnect(() => {
      stop();
      queue.current = queue.current.then(async () => {
        if (last.current[topic] !== change) return;
        const { isLost } = await put(meant);
        if (isLost) settleLater(topic, change, meant);
      });
    });
  };

  const send = async (topic: EmailTopic, change: Change, page: string): Promise<void> => {
    const before = { [topic]: accepted.current[topic] };
    const first = await put(change);
    // Only the answer may have got lost.
    const { ok, error, isLost } = first.isLost ? await put(change) : first;
    setUnderway(all => all.filter(other => other !== change));
    say(ok ? 'Saved.' : error);
    // Who was told that it isn't stored finds it so. Who has gone on can't be told: for them it goes out later.
    if (isLost) settleLater(topic, change, location.hash === page ? before : change);
  };
  const toggle = (topic: EmailTopic): void => {
    const change = { [topic]: !prefs[topic] };
    const page = location.hash;
    last.current[topic] = change;
    setUnderway(all => [...all, change]);
    queue.current = queue.current.then(() => send(topic, change, page));
  };
  return { prefs, toggle };
};
