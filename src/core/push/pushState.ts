/** Whether this device gets the person's alerts. */
export interface PushState {
  /** `skipped`: a repair found nothing to do. */
  state: 'on' | 'off' | 'blocked' | 'unsupported' | 'skipped';
  /** What to tell the person. */
  message?: string;
  /** On this iPhone, the app has to be on the Home Screen first. */
  needsInstall?: true;
  /** On, as far as this device knows: its record couldn't be checked. */
  unverified?: true;
  /** The phone allows notifications, but has no record. */
  granted?: true;
  /** The database refused a repair. */
  refused?: true;
}

/** Dispatched on the window after this device's alerts have been turned on or off. */
export const PUSH_CHANGED = 'trovalo-push-changed';

export const pushChanged = (): void => {
  try {
    window.dispatchEvent(new Event(PUSH_CHANGED));
  } catch {}
};
