import { useEffect, useState } from 'preact/hooks';
import { SHARED_PHOTO } from '../../../domain/alerts/workerCaches';

/** A picture that somebody shared from another app: the background worker keeps it until the desk takes it. */

export const isSharedLaunch = (query: string): boolean => /(?:^|[?&])shared=1(?:&|$)/.test(query);

export const readSharedPicture = async (): Promise<Blob | null> => {
  try {
    const cache = await caches.open(SHARED_PHOTO.cache);
    return (await (await cache.match(SHARED_PHOTO.path))?.blob()) ?? null;
  } catch {
    return null;
  }
};

export const discardSharedPicture = async (): Promise<void> => {
  try {
    await (await caches.open(SHARED_PHOTO.cache)).delete(SHARED_PHOTO.path);
  } catch {
    // The next shared picture overwrites it.
  }
};

/** The shared picture, when the page was opened with one. */
export const useSharedPicture = (onArrival: () => void) => {
  const [shared, keep] = useState<Blob | null>(null);
  useEffect(() => {
    if (!isSharedLaunch(location.search)) return;
    void readSharedPicture().then(picture => {
      if (picture) {
        keep(picture);
        onArrival();
      }
      // A reload must not take it again.
      history.replaceState(history.state, '', '/#/admin-stars');
    });
  }, []);
  const forget = (): void => {
    keep(null);
    void discardSharedPicture();
  };
  return { shared, forget };
};
