import {
  type Announcement,
  type AppControls,
  normalizeControls,
  type SwitchablePage,
} from '../../domain/app/appControls';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';

const CONTROL = 'app_data/branding/control';

/** What can change by itself, by its path. */
type ControlParts = Pick<AppControls, 'banner' | 'maintenance'> & {
  [page in `off/${SwitchablePage}`]: true | null;
};

/** The announcement, maintenance mode and the page switches. */
export const createControlStore = (db: DbAdapter) => ({
  fetch: async (): Promise<AppControls> => normalizeControls(await db.get(CONTROL)),
  subscribe: (onControls: (controls: AppControls) => void, onError?: OnError): Stop =>
    db.subscribe(CONTROL, value => onControls(normalizeControls(value)), onError),
  save: (controls: AppControls): Promise<void> => db.set(CONTROL, controls),
  /** Writes one part alone: whoever changes another one at the same time keeps it. Null removes. */
  savePart: <Part extends keyof ControlParts>(
    part: Part,
    value: ControlParts[Part],
  ): Promise<void> => db.set(`${CONTROL}/${part}`, value),
  /** Null removes. Another announcement that has taken its place stays, and the answer is false. */
  changeBanner: async (meant: Announcement, next: Announcement | null): Promise<boolean> => {
    const { committed } = await db.transact(`${CONTROL}/banner`, stored =>
      isRecord(stored) && String(stored.id ?? '') === meant.id ? next : undefined,
    );
    return committed;
  },
});
