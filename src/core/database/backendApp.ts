import { type FirebaseApp, getApps, initializeApp } from '@firebase/app';
import { BACKEND_CONFIG } from './backendConfig';

/** Database and sign-in share one app: that is how the database learns who is signed in. */
export const backendApp = (): FirebaseApp => getApps()[0] ?? initializeApp(BACKEND_CONFIG);
