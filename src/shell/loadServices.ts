import { savedUserName } from '../core/device/currentUser';
import { expectAnswer } from '../core/line/line';
import { afterFirstPicture } from '../core/loading/firstPicture';
import { freshImport } from '../core/loading/staleGuard';
import type { Services } from '../core/services';

let services: Promise<Services> | undefined;

/** People who aren't signed in here need the sign-in form before anything else. */
const loadApp = async () => {
  if (!savedUserName()) await afterFirstPicture();
  return freshImport(() => import('./signedInApp'));
};

/** The page's one `Services` object. A load that failed is tried again when they are next asked for. */
export const loadServices = (): Promise<Services> => {
  // What is only there for looks comes after the services.
  services ??= expectAnswer(loadApp().then(module => module.startServices())).catch(error => {
    services = undefined;
    throw error;
  });
  return services;
};
