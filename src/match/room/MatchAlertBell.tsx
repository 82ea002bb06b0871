import { useState } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import { enablePush, pushStatus } from '../../core/push/pushClient';
import type { PushState } from '../../core/push/pushState';
import type { Services } from '../../core/services';
import { unlessFull } from '../../domain/base/fullDisk';
import styles from './MatchAlertBell.module.css';

interface Props {
  services: Pick<Services, 'room' | 'push'>;
  matchId: number | string;
  name: string;
}

const DONE =
  'Done. You will get every goal, card, half-time and full time of this match on your phone, even with the app closed.';
const FAILED = 'Could not save that. Check your connection and try again.';
const BLOCKED =
  'Notifications are blocked for this app in your phone settings. Allow them there, then press the bell again.';

/** Why this device gets no alerts, in words; null when it gets them. */
const obstacleOf = ({ state, message }: PushState): string | null => {
  switch (state) {
    case 'on':
      return null;
    case 'blocked':
      return BLOCKED;
    case 'unsupported':
      return (
        message ||
        "This browser can't receive phone notifications. On iPhone, add Trovalo to the Home Screen first."
      );
    default:
      return message || 'Phone notifications could not be turned on.';
  }
};

/** Phone alerts for this one match, whoever plays. */
export function MatchAlertBell({ services: { room, push }, matchId, name }: Props) {
  const watch = useLoaded(name && (() => room.fetchWatch(matchId, name).catch(() => false)), [
    matchId,
    name,
  ]);
  const [isBusy, setBusy] = useState(false);
  const [message, setMessage] = useState('');
  const isOn = watch.value;
  if (!name) return null;
  // The bell's place is kept until its state is known.
  if (isOn === undefined || watch.isPartial) return <div class={styles.bell} />;

  const turnOn = async (): Promise<string> => {
    const status = await pushStatus(push, name);
    const obstacle = obstacleOf(status.state === 'on' ? status : await enablePush(push, name));
    if (obstacle) return obstacle;
    await room.setWatch(matchId, name, true);
    watch.set(true);
    return DONE;
  };
  const turnOff = async (): Promise<string> => {
    await room.setWatch(matchId, name, false);
    watch.set(false);
    return '';
  };
  const toggle = async (): Promise<void> => {
    setBusy(true);
    setMessage('');
    setMessage(await (isOn ? turnOff() : turnOn()).catch(failure => unlessFull(failure, FAILED)));
    setBusy(false);
  };
  return (
    <div class={styles.bell}>
      <button
        type="button"
        class="chip-btn"
        aria-pressed={isOn}
        disabled={isBusy}
        onClick={() => void toggle()}
      >
        {isOn ? '🔔 Match alerts on' : '🔕 Alert me about this match'}
      </button>
      <p role="status">{message}</p>
    </div>
  );
}
