import {
  type AppControls,
  normalizeControls,
  type SwitchablePage,
} from '../../domain/app/appControls';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';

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
});
