import {
  type Announcement,
  type AppControls,
  normalizeControls,
  type SwitchablePage,
} from '../../domain/app/appControls';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';

const CONTROL = 'app_data/branding/control';

/** The parts that can be changed separately, by path. */
type ControlParts = Pick<AppControls, 'maintenance'> & {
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
  /**
   * `seen` is the banner that was shown when the owner decided, and `next` what becomes of it; null is none. If
   * another one has been published since, that stays, and this returns false.
   */
  changeBanner: async (seen: Announcement | null, next: Announcement | null): Promise<boolean> => {
    const { committed } = await db.transact(`${CONTROL}/banner`, stored =>
      normalizeControls({ banner: stored }).banner?.id === seen?.id ? next : undefined,
    );
    return committed;
  },
});
