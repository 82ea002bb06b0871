import {
  type Announcement,
  type AppControls,
  normalizeControls,
  type SwitchablePage,
} from '../../domain/app/appControls';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';

const CONTROL = 'app_data/branding/control';

/** The parts that can be changed separately, by path. */
type ControlParts = Pick<AppControls, 'banner' | 'maintenance'> & {
  [page in `off/${SwitchablePage}`]: true | null;
};

/** The announcement, maintenance mode and the page switches. */
export const createControlStore = (db: DbAdapter) => ({
  fetch: async (): Promise<AppControls> => normalizeControls(await db.get(CONTROL)),
  subscribe: (onControls: (controls: AppControls) => void, onError?: OnError): Stop =>
    db.subscribe(CONTROL, value => onControls(normalizeControls(value)), onError),
  save: (controls: AppControls): Promise<void> => db.set(CONTROL, controls),
  /** Writes only one part, so that another one can be changed at the same time. Null removes it. */
  savePart: <Part extends keyof ControlParts>(
    part: Part,
    value: ControlParts[Part],
  ): Promise<void> => db.set(`${CONTROL}/${part}`, value),
  /** Null removes the banner. If another announcement has replaced it, that stays, and this returns false. */
  changeBanner: async (meant: Announcement, next: Announcement | null): Promise<boolean> => {
    const { committed } = await db.transact(`${CONTROL}/banner`, stored =>
      isRecord(stored) && String(stored.id ?? '') === meant.id ? next : undefined,
    );
    return committed;
  },
});
