import { useEffect, useState } from 'preact/hooks';
import { readText, writeText } from '../core/device/deviceStorage';
import { onRequest } from '../core/page/requests';
import type { Services } from '../core/services';
import { PROFILE_SAVED_EVENT } from '../domain/app/appEvents';
import { OPEN_TOUR_EVENT, tourKey } from '../domain/app/tour';

/** When the welcome tour opens: by itself for people without a profile, once a device, and when asked for. */
export const useTour = (
  name: string,
  profiles: Pick<Services['profiles'], 'fetch'>,
  go: (route: string) => void,
) => {
  const [reason, open] = useState<'newcomer' | 'asked' | null>(null);

  useEffect(() => {
    if (readText(tourKey(name)) !== null) return;
    let isHere = true;
    profiles.fetch(name).then(
      profile => isHere && !profile && open(now => now ?? 'newcomer'),
      () => {},
    );
    return () => {
      isHere = false;
    };
  }, [name, profiles]);

  useEffect(() => {
    const replay = (): void => open('asked');
    // Somebody who has made a profile meanwhile is no newcomer: a tour that starts from nothing would wipe it.
    const settle = (): void => open(now => (now === 'newcomer' ? null : now));
    const stop = onRequest(OPEN_TOUR_EVENT, replay);
    window.addEventListener(PROFILE_SAVED_EVENT, settle);
    return () => {
      stop();
      window.removeEventListener(PROFILE_SAVED_EVENT, settle);
    };
  }, []);

  const close = (done?: boolean): void => {
    if (done !== undefined) writeText(tourKey(name), done ? 'done' : 'skipped');
    open(null);
    if (done) go('profile');
  };
  return { reason, close };
};
