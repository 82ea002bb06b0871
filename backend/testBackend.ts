import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { deleteApp, initializeApp, setLogLevel } from '@firebase/app';
import {
  type Auth,
  connectAuthEmulator,
  initializeAuth,
  inMemoryPersistence,
  signInWithCustomToken,
} from '@firebase/auth';
import {
  type Database,
  forceWebSockets,
  get,
  getDatabase,
  goOffline,
  ref,
  set,
} from '@firebase/database';
import { type Backend, type BackendOptions, createBackend } from './server';

/** A backend of its own for a test, and clients as the page has them. */

export const PASSWORD = 'right-password';

export interface TestClient {
  db: Database;
  auth: Auth;
  read(path: string): Promise<unknown>;
  write(path: string, value: unknown): Promise<void>;
  /** Whether the write was accepted; any failure but a refusal is thrown. */
  may(path: string, value: unknown): Promise<boolean>;
  close(): Promise<void>;
}

export interface TestBackend extends Backend {
  dataDir: string;
  post(path: string, body: unknown, headers?: Record<string, string>): Promise<Response>;
  /** A client that is signed in as this account, which is made if it is missing; without a name, as nobody. */
  client(name?: string): Promise<TestClient>;
  /** Stops backend and clients and removes the data. */
  end(): Promise<void>;
}

// Tests provoke refusals on purpose; the client would warn about each.
setLogLevel('silent');
forceWebSockets();
let clients = 0;

const isRefusal = (error: unknown): boolean =>
  (error as { code?: string }).code === 'PERMISSION_DENIED';

export const startTestBackend = async (
  options: Partial<BackendOptions> = {},
): Promise<TestBackend> => {
  const dataDir = options.dataDir ?? (await mkdtemp(join(tmpdir(), 'trovalo-data-')));
  const backend = await createBackend({ ...options, dataDir });
  backend.start();
  const open = new Set<TestClient>();

  const post: TestBackend['post'] = (path, body, headers) =>
    fetch(backend.origin + path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', ...headers },
      body: JSON.stringify(body),
    });

  const client: TestBackend['client'] = async name => {
    const app = initializeApp(
      { apiKey: 'local', databaseURL: `${backend.origin}?ns=trovalo`, projectId: 'trovalo' },
      `client${clients++}`,
    );
    const auth = initializeAuth(app, { persistence: inMemoryPersistence });
    connectAuthEmulator(auth, backend.origin, { disableWarnings: true });
    if (name) {
      await backend.accounts.ensure(name, { password: PASSWORD });
      const answer = await post('/api/session', { username: name, password: PASSWORD });
      const { token } = (await answer.json()) as { token: string };
      await signInWithCustomToken(auth, token);
    }
    const db = getDatabase(app);
    const made: TestClient = {
      db,
      auth,
      read: async path => (await get(ref(db, path))).val(),
      write: (path, value) => set(ref(db, path), value),
      may: (path, value) =>
        set(ref(db, path), value).then(
          () => true,
          error => {
            if (isRefusal(error)) return false;
            throw error;
          },
        ),
      close: async () => {
        open.delete(made);
        goOffline(db);
        await deleteApp(app);
      },
    };
    open.add(made);
    return made;
  };

  return {
    ...backend,
    dataDir,
    post,
    client,
    end: async () => {
      await Promise.all([...open].map(each => each.close()));
      await backend.stop();
      await rm(dataDir, { recursive: true, force: true });
    },
  };
};
