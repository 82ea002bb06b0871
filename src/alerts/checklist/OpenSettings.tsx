import { openNotificationSettings } from '../../core/push/nativePhone';

interface Props {
  label: string;
  say(error: string): void;
}

/** Leads to Android's own page for the app, or tells the way there. */
export function OpenSettings({ label, say }: Props) {
  const open = async (): Promise<void> => {
    say('');
    if (!(await openNotificationSettings())) {
      say('Open Android Settings > Apps > Trovalo > Notifications.');
    }
  };
  return (
    <button type="button" class="btn small" onClick={open}>
      {label}
    </button>
  );
}
