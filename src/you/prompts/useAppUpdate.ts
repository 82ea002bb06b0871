import { useEffect, useState } from 'preact/hooks';
import { skipAppUpdate, skippedAppUpdate } from '../../core/device/skippedUpdate';
import { installedBuild } from '../../core/push/nativePhone';
import type { Services } from '../../core/services';
import { type AppUpdate, parseAppUpdate } from '../../domain/app/appUpdate';

/** A newer build of the Android app than the installed one, unless the person has put it off. */
export const useAppUpdateDue = (
  repo: Pick<Services['matches'], 'fetchAppVersion'>,
  check = installedBuild,
) => {
  const [due, offer] = useState<AppUpdate | null>(null);
  useEffect(() => {
    let alive = true;
    const look = async (): Promise<void> => {
      const installed = await check();
      if (installed === null) return;
      const update = parseAppUpdate(installed, await repo.fetchAppVersion());
      if (alive && update && String(update.code) !== skippedAppUpdate()) offer(update);
    };
    look().catch(() => {});
    return () => {
      alive = false;
    };
  }, [repo, check]);
  return {
    due,
    putOff: (): void => {
      if (due) skipAppUpdate(due.code);
      offer(null);
    },
  };
};
