import type { MakeEndpoints } from './endpoint';
import { logErrorEndpoints } from './logError';
import { sessionEndpoints } from './session';
import { versionEndpoints } from './version';

/** Every endpoint of the backend: one file and one row each. */
export const ENDPOINTS: readonly MakeEndpoints[] = [
  sessionEndpoints,
  logErrorEndpoints,
  versionEndpoints,
];
