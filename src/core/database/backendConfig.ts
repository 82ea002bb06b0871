interface BackendConfig {
  apiKey: string;
  authDomain: string;
  databaseURL: string;
  projectId: string;
  storageBucket: string;
  messagingSenderId: string;
  appId: string;
}

/** Deployment settings of a hosted backend. All of them are public: access rules guard the data. */
const HOSTED: Partial<BackendConfig> = {
  apiKey: import.meta.env.VITE_BACKEND_API_KEY,
  authDomain: import.meta.env.VITE_BACKEND_AUTH_DOMAIN,
  databaseURL: import.meta.env.VITE_BACKEND_DATABASE_URL,
  projectId: import.meta.env.VITE_BACKEND_PROJECT_ID,
  storageBucket: import.meta.env.VITE_BACKEND_STORAGE_BUCKET,
  messagingSenderId: import.meta.env.VITE_BACKEND_SENDER_ID,
  appId: import.meta.env.VITE_BACKEND_APP_ID,
};

/** Without a hosted database, the server that sent the page is the whole backend. */
const backendConfig = (hosted: Partial<BackendConfig>, origin: string): BackendConfig => ({
  apiKey: 'local',
  authDomain: '',
  databaseURL: `${origin}?ns=trovalo`,
  projectId: 'trovalo',
  storageBucket: '',
  messagingSenderId: '',
  appId: 'local',
  ...(hosted.databaseURL ? hosted : {}),
});

const pageOrigin = globalThis.location?.origin ?? '';

export const BACKEND_CONFIG = backendConfig(HOSTED, pageOrigin);

/** Where the one-machine backend answers sign-in calls and serves pictures; empty for a hosted one. */
export const LOCAL_BACKEND_ORIGIN = HOSTED.databaseURL ? '' : pageOrigin;
