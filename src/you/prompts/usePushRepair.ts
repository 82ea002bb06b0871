import { useEffect, useState } from 'preact/hooks';
import { nativeApp } from '../../core/device/nativeBridge';
import { freshImport } from '../../core/loading/staleGuard';
import { pushWanted } from '../../core/push/deviceMarks';
import { takeInbox } from '../../core/push/inbox';
import { healPush, type PushState, pushStatus } from '../../core/push/pushClient';
import { PUSH_CHANGED } from '../../core/push/pushState';
import { notificationsGranted } from '../../core/push/webPush';
import { autoBug } from '../../core/reports/bugReports';
import type { PushStore } from '../../core/stores/pushStore';

const SETTLE_MS = 15_000;

const sessionSettled = async (): Promise<void> => {
  const secure = await freshImport(() => import('../../core/session/secureSession'));
  await secure.authSettled(SETTLE_MS);
};

const hasStopped = ({ state }: PushState): boolean => {
  if (!pushWanted()) return false;
  if (nativeApp()) return state === 'blocked';
  return state === 'off' || state === 'blocked' || !notificationsGranted();
};

/** Repairs this device's alerts after a sign-in. `due` means that they are wanted here but couldn't be repaired. */
export const usePushRepair = (push: PushStore, name: string) => {
  const [due, setStopped] = useState(false);
  useEffect(() => {
    let alive = true;
    takeInbox(name);
    const ready = async (): Promise<boolean> => {
      await sessionSettled().catch(() => {});
      return alive;
    };
    healPush(push, name, { ready }).then(
      state => {
        if (!alive) return;
        if (state.refused) {
          void autoBug('push-repair-refused', { user: name, key: 'push-repair' });
        }
        setStopped(hasStopped(state));
      },
      () => {},
    );
    // They may have been turned on elsewhere, such as in the settings.
    const lookAgain = async (): Promise<void> => {
      const state = await pushStatus(push, name);
      if (alive) setStopped(hasStopped(state));
    };
    window.addEventListener(PUSH_CHANGED, lookAgain);
    return () => {
      alive = false;
      window.removeEventListener(PUSH_CHANGED, lookAgain);
    };
  }, [push, name]);
  return { due, close: () => setStopped(false) };
};
