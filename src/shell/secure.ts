import { afterFirstPicture } from '../core/loading/firstPicture';
import { freshImport } from '../core/loading/staleGuard';
import { withDeadline } from '../core/session/savedSignIn';

const READY_MS = 6000;

/** The secure sign-in, which is big and therefore loaded when it is first needed. */
export const secureSession = () =>
  afterFirstPicture().then(() => freshImport(() => import('../core/session/secureSession')));

/** Waits until it is known who is signed in to the database, but not for long. Never rejects. */
export const secureReady = async (): Promise<void> => {
  try {
    await withDeadline(
      secureSession().then(secure => secure.whenReady()),
      READY_MS,
    );
  } catch {}
};
