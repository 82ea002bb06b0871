/** Whether this device gets the person's alerts. */
export interface PushState {
  /** `skipped`: a repair found nothing to do. */
  state: 'on' | 'off' | 'blocked' | 'unsupported' | 'skipped';
  /** What to tell the person. */
  message?: string;
  /** An iPhone has to have the app on its Home Screen first. */
  needsInstall?: true;
  /** On, as far as this device knows: its record could not be looked up. */
  unverified?: true;
  /** The phone allows notifications, but has no record. */
  granted?: true;
  /** The database refused a repair. */
  refused?: true;
}

/** Raised on the window after the alerts of this device were turned on or off. */
export const PUSH_CHANGED = 'trovalo-push-changed';

export const pushChanged = (): void => {
  try {
    window.dispatchEvent(new Event(PUSH_CHANGED));
  } catch {}
};
