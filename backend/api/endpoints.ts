import { boardEndpoints } from './board';
import { brandIconEndpoints } from './brandIcon';
import type { MakeEndpoints } from './endpoint';
import { lockEndpoints } from './lock';
import { logErrorEndpoints } from './logError';
import { mailEndpoints } from './mail';
import { manifestEndpoints } from './manifest';
import { sessionEndpoints } from './session';
import { uploadEndpoints } from './upload';
import { versionEndpoints } from './version';

/** Every endpoint of the backend: one file and one row each. */
export const ENDPOINTS: readonly MakeEndpoints[] = [
  sessionEndpoints,
  lockEndpoints,
  boardEndpoints,
  mailEndpoints,
  manifestEndpoints,
  brandIconEndpoints,
  uploadEndpoints,
  logErrorEndpoints,
  versionEndpoints,
];
