import { savedUserName } from '../core/device/currentUser';
import { expectAnswer } from '../core/line/line';
import { afterFirstPicture } from '../core/loading/firstPicture';
import { freshImport } from '../core/loading/staleGuard';
import type { Services } from '../core/services';

let services: Promise<Services> | undefined;

/** Whoever is not signed in here needs the sign-in form before anything that stands behind it. */
const loadApp = async () => {
  if (!savedUserName()) await afterFirstPicture();
  return freshImport(() => import('./signedInApp'));
};

/** The page's one `Services` object. A load that failed is tried again by the next who asks. */
export const loadServices = (): Promise<Services> => {
  // What only looks good comes after it.
  services ??= expectAnswer(loadApp().then(module => module.startServices())).catch(error => {
    services = undefined;
    throw error;
  });
  return services;
};
