import { nativeApp } from '../../core/device/nativeBridge';
import { InstallButton } from '../../core/ui/InstallButton';
import type { SetupChecklistItem } from '../../domain/alerts/phoneSetup';
import { OpenSettings } from '../OpenSettings';
import { ChecklistRow } from './ChecklistRow';
import type { PhoneSetup } from './usePhoneSetup';

function Advice({ notifications, installHint, isBusy, allow, say }: PhoneSetup) {
  switch (notifications) {
    case 'on':
      return <p>On. Goals, reminders and messages can reach you, even when Trovalo is closed.</p>;
    case 'off':
      return (
        <>
          <p>
            Off. Without this Trovalo cannot tell you about goals or let you lock a pick from an
            alert.
          </p>
          <button type="button" class="btn small primary" disabled={isBusy} onClick={allow}>
            Allow notifications
          </button>
        </>
      );
    case 'blocked':
      return (
        <>
          <p>
            Your phone is blocking Trovalo's notifications, so it cannot ask again. Switch them on
            in Android's page for Trovalo.
          </p>
          {nativeApp() ? (
            <OpenSettings label="Open notification settings" say={say} primary />
          ) : (
            <p>Allow notifications for this site in your browser's settings.</p>
          )}
        </>
      );
    case 'unsupported':
      return installHint ? (
        <>
          <p>{installHint}</p>
          <InstallButton showSteps />
        </>
      ) : (
        <p>This browser or phone cannot show Trovalo alerts here. The Trovalo Android app can.</p>
      );
    default:
      return <p>Checking…</p>;
  }
}

export function NotificationsRow({
  status,
  phone,
}: {
  status: SetupChecklistItem['status'];
  phone: PhoneSetup;
}) {
  return (
    <ChecklistRow status={status} title="Notifications">
      <Advice {...phone} />
    </ChecklistRow>
  );
}
