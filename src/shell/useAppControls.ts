import { useEffect, useState } from 'preact/hooks';
import type { Services } from '../core/services';
import type { AppControls } from '../domain/app/appControls';
import type { Stop } from '../domain/base/dbAdapter';

/** The owner's announcement, maintenance mode and page switches; null until they are known. */
export const useAppControls = (
  services: () => Promise<Services>,
  /** Another number tries again, for when the services couldn't be loaded. */
  attempt: number,
): AppControls | null => {
  const [controls, show] = useState<AppControls | null>(null);
  useEffect(() => {
    let stop: Stop | undefined;
    let ended = false;
    services().then(
      ({ control }) => {
        if (!ended) stop = control.subscribe(show, () => {});
      },
      () => {},
    );
    return () => {
      ended = true;
      stop?.();
    };
  }, [attempt]);
  return controls;
};
