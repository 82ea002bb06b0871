import { openNotificationSettings } from '../core/push/nativePhone';

interface Props {
  label: string;
  say(error: string): void;
  /** The first thing to do here. */
  primary?: boolean;
  /** Also says what to do there, as nothing beside the button does. */
  guided?: boolean;
}

const WAY = 'Open Android Settings > Apps > Trovalo > Notifications';

/** Opens Android's own settings for the app, or says how to get there. */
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
