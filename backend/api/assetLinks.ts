import { createHash } from 'node:crypto';
import { ANDROID_APP_ID } from '../../src/domain/app/androidApp';
import { type MakeEndpoints, reply } from './endpoint';

/** No wrapper is built for this machine, so the certificate that signs it is made up. */
const FINGERPRINT = createHash('sha256')
  .update(ANDROID_APP_ID)
  .digest('hex')
  .toUpperCase()
  .match(/../g)!
  .join(':');

/** Tells Android which app may open links to this server. */
export const assetLinksEndpoints: MakeEndpoints = () => [
  {
    method: 'GET',
    path: '/.well-known/assetlinks.json',
    answer: () =>
      reply([
        {
          relation: ['delegate_permission/common.handle_all_urls'],
          target: {
            namespace: 'android_app',
            package_name: ANDROID_APP_ID,
            sha256_cert_fingerprints: [FINGERPRINT],
          },
        },
      ]),
  },
];
