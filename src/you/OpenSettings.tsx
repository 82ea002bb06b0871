import { openNotificationSettings } from '../core/push/nativePhone';

interface Props {
  label: string;
  say(error: string): void;
  /** The first thing to do here. */
  primary?: boolean;
  /** Nothing beside it says what to do there. */
  guided?: boolean;
}

const WAY = 'Open Android Settings > Apps > Trovalo > Notifications';

/** Leads to Android's own page for the app, or tells the way there. */
export function OpenSettings({ label, say, primary, guided }: Props) {
  const open = async (): Promise<void> => {
    say('');
    if (await openNotificationSettings()) return;
    say(guided ? `${WAY} and switch them on, then come back.` : `${WAY}.`);
  };
  return (
    <button type="button" class={primary ? 'btn small primary' : 'btn small'} onClick={open}>
      {label}
    </button>
  );
}
