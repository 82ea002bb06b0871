import { useEffect, useState } from 'preact/hooks';
import { autoBug } from '../../core/bugReports';
import { nativeApp } from '../../core/nativeBridge';
import { pushWanted } from '../../core/push/deviceMarks';
import { healPush, type PushState } from '../../core/push/pushClient';
import { notificationsGranted } from '../../core/push/webPush';
import { freshImport } from '../../core/staleGuard';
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

/** Mends this device's alerts after a sign-in. Tells whether they are wanted here and could not be mended. */
export const usePushRepair = (push: PushStore, name: string) => {
  const [due, setStopped] = useState(false);
  useEffect(() => {
    let alive = true;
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
    return () => {
      alive = false;
    };
  }, [push, name]);
  return { due, close: () => setStopped(false) };
};
