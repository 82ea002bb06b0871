import { nativeApp } from '../../core/device/nativeBridge';
import type { PushStore } from '../../core/stores/pushStore';
import { InstallButton } from '../../core/ui/InstallButton';
import { PageLink } from '../../core/ui/PageLink';
import { OpenSettings } from '../OpenSettings';
import { Said, SettingCard } from './SettingCard';
import styles from './settings.module.css';
import { usePhoneSwitch } from './usePhoneSwitch';

type PhoneSwitch = ReturnType<typeof usePhoneSwitch>;

function Blocked({ message, say }: Pick<PhoneSwitch, 'message' | 'say'>) {
  if (!nativeApp()) {
    return (
      <p>
        Notifications are blocked for Trovalo in your browser settings. Allow them there, then come
        back.
      </p>
    );
  }
  return (
    <>
      <p>
        Notifications are blocked for Trovalo. Tap the button, switch Allow notifications on, then
        come back: it turns itself on.
      </p>
      <OpenSettings label="Open notification settings" say={say} primary guided />
      <Said text={message} />
    </>
  );
}

function Switch({ status, message, doing, say, change }: PhoneSwitch) {
  if (!status) return <p>Checking…</p>;
  switch (status.state) {
    case 'blocked':
      return <Blocked message={message} say={say} />;
    case 'unsupported':
      return (
        <>
          <p>{status.message}</p>
          {status.needsInstall && <InstallButton showSteps />}
        </>
      );
    default: {
      const isOn = status.state === 'on';
      return (
        <>
          <div class={styles.row}>
            <button
              type="button"
              class={`btn small ${isOn ? '' : 'primary'}`}
              disabled={doing !== ''}
              onClick={change}
            >
              {doing || (isOn ? 'Turn off on this device' : 'Turn on for this device')}
            </button>
            {isOn && !doing && <span class="small">✓ On for this device</span>}
          </div>
          <Said text={message} />
        </>
      );
    }
  }
}

/** Alerts that reach this phone with the app closed. */
export function PhoneNotificationsCard({ push, name }: { push: PushStore; name: string }) {
  const phone = usePhoneSwitch(push, name);
  const { battery, exempt } = phone;
  return (
    <SettingCard
      title="Phone notifications"
      text="Goals, kick-off, half-time and full time for the clubs you follow, plus a reminder an hour before each of their matches, even when the app is closed. Pick which alerts per club with the bell on the club page."
    >
      <Switch {...phone} />
      <PageLink to="keep-working" class="link-btn">
        Not getting alerts? Check my phone setup
      </PageLink>
      <PageLink to="notifications" class="link-btn">
        How many alerts
      </PageLink>
      {battery?.ok && battery.ignoring && (
        <p>✓ Battery saving will not hold back Trovalo alerts.</p>
      )}
      {battery?.ok && !battery.ignoring && (
        <>
          <p>
            Battery saving can delay or drop alerts on some phones. Allow Trovalo to run without
            limits:
          </p>
          <button type="button" class="btn small" onClick={exempt}>
            Allow in the background
          </button>
        </>
      )}
    </SettingCard>
  );
}
