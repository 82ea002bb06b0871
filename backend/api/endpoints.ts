import { accountEndpoints } from './account';
import { adminPasswordEndpoints } from './adminPassword';
import { assetLinksEndpoints } from './assetLinks';
import { boardEndpoints } from './board';
import { brandIconEndpoints } from './brandIcon';
import { dominoEndpoints } from './domino';
import type { MakeEndpoints } from './endpoint';
import { fetchVideosEndpoints } from './fetchVideos';
import { imageSearchEndpoints } from './imageSearch';
import { lockEndpoints } from './lock';
import { logErrorEndpoints } from './logError';
import { mailEndpoints } from './mail';
import { manifestEndpoints } from './manifest';
import { pushResubEndpoints } from './pushResub';
import { quickPredictEndpoints } from './quickPredict';
import { rulesCheckEndpoints } from './rulesCheck';
import { sendPushEndpoints } from './sendPush';
import { sessionEndpoints } from './session';
import { techHealthEndpoints } from './techHealth';
import { uploadEndpoints } from './upload';
import { versionEndpoints } from './version';

/** Every endpoint of the backend: one file and one row each. */
export const ENDPOINTS: readonly MakeEndpoints[] = [
  sessionEndpoints,
  lockEndpoints,
  quickPredictEndpoints,
  boardEndpoints,
  fetchVideosEndpoints,
  dominoEndpoints,
  imageSearchEndpoints,
  mailEndpoints,
  accountEndpoints,
  adminPasswordEndpoints,
  sendPushEndpoints,
  pushResubEndpoints,
  manifestEndpoints,
  brandIconEndpoints,
  uploadEndpoints,
  logErrorEndpoints,
  techHealthEndpoints,
  rulesCheckEndpoints,
  assetLinksEndpoints,
  versionEndpoints,
];
