import { type AppControls, normalizeControls } from '../../domain/appControls';
import type { DbAdapter, OnError, Stop } from '../../domain/dbAdapter';

const CONTROL = 'app_data/branding/control';

/** The announcement, maintenance mode and the page switches. */
export const createControlStore = (db: DbAdapter) => ({
  fetch: async (): Promise<AppControls> => normalizeControls(await db.get(CONTROL)),
  subscribe: (onControls: (controls: AppControls) => void, onError?: OnError): Stop =>
    db.subscribe(CONTROL, value => onControls(normalizeControls(value)), onError),
  save: (controls: AppControls): Promise<void> => db.set(CONTROL, controls),
});
