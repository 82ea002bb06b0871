import { accountEndpoints } from './account';
import { boardEndpoints } from './board';
import { brandIconEndpoints } from './brandIcon';
import type { MakeEndpoints } from './endpoint';
import { fetchVideosEndpoints } from './fetchVideos';
import { lockEndpoints } from './lock';
import { logErrorEndpoints } from './logError';
import { mailEndpoints } from './mail';
import { manifestEndpoints } from './manifest';
import { pushResubEndpoints } from './pushResub';
import { quickPredictEndpoints } from './quickPredict';
import { sessionEndpoints } from './session';
import { uploadEndpoints } from './upload';
import { versionEndpoints } from './version';

/** Every endpoint of the backend: one file and one row each. */
export const ENDPOINTS: readonly MakeEndpoints[] = [
  sessionEndpoints,
  lockEndpoints,
  quickPredictEndpoints,
  boardEndpoints,
  fetchVideosEndpoints,
  mailEndpoints,
  accountEndpoints,
  pushResubEndpoints,
  manifestEndpoints,
  brandIconEndpoints,
  uploadEndpoints,
  logErrorEndpoints,
  versionEndpoints,
];
