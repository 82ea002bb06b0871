import { openNotificationSettings } from '../core/push/nativePhone';

interface Props {
  label: string;
  say(error: string): void;
  /** The first thing to do: the way is told to its end. */
  primary?: boolean;
}

const WAY = 'Open Android Settings > Apps > Trovalo > Notifications';

/** Leads to Android's own page for the app, or tells the way there. */
export function OpenSettings({ label, say, primary }: Props) {
  const open = async (): Promise<void> => {
    say('');
    if (await openNotificationSettings()) return;
    say(primary ? `${WAY} and switch them on, then come back.` : `${WAY}.`);
  };
  return (
    <button type="button" class={primary ? 'btn small primary' : 'btn small'} onClick={open}>
      {label}
    </button>
  );
}
