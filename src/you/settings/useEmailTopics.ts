import { useRef, useState } from 'preact/hooks';
import { callMailApi, type EmailPrefs, type EmailTopic } from './callMailApi';

type Change = Partial<Record<EmailTopic, boolean>>;

/**
 * The topics that somebody wants letters about. A tap shows at once. The server only takes all topics together,
 * so changes go one after the other, each on top of what was accepted: one that is refused takes back itself alone.
 */
export const useEmailTopics = (
  stored: EmailPrefs,
  say: (text?: string) => void,
  call = callMailApi,
) => {
  const accepted = useRef(stored);
  const queue = useRef(Promise.resolve());
  const [underway, setUnderway] = useState<readonly Change[]>([]);
  const prefs: EmailPrefs = Object.assign({}, accepted.current, ...underway);

  const send = async (change: Change): Promise<void> => {
    const next = { ...accepted.current, ...change };
    const { ok, error } = await call({ action: 'prefs-set', prefs: next });
    if (ok) accepted.current = next;
    setUnderway(all => all.filter(other => other !== change));
    say(ok ? 'Saved.' : error);
  };
  const toggle = (topic: EmailTopic): void => {
    const change = { [topic]: !prefs[topic] };
    setUnderway(all => [...all, change]);
    queue.current = queue.current.then(() => send(change));
  };
  return { prefs, toggle };
};
