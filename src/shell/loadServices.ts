import type { Services } from '../core/services';
import { freshImport } from '../core/staleGuard';

let services: Promise<Services> | undefined;

/** The page's one `Services` object. A load that failed is tried again by the next who asks. */
export const loadServices = (): Promise<Services> => {
  services ??= freshImport(() => import('./signedInApp'))
    .then(module => module.startServices())
    .catch(error => {
      services = undefined;
      throw error;
    });
  return services;
};
