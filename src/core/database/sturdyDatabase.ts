import { indexedDBLocalPersistence, type Persistence } from '@firebase/auth';
import { savedUserName } from '../device/currentUser';
import { readRecord, removeText, writeText } from '../device/deviceStorage';
import { isSigningIn } from './newSignIn';

/** What the sign-in client expects of a store. It exports no type for that. */
interface Store {
  _isAvailable(): Promise<boolean>;
  _get(key: string): Promise<unknown>;
  _set(key: string, value: unknown): Promise<void>;
  _remove(key: string): Promise<void>;
}

const ObjectDatabase = indexedDBLocalPersistence as unknown as new () => Store;

const COPY_KEY = 'trovalo:signin';

const uidOf = (signIn: unknown): unknown => (signIn as { uid?: unknown } | null)?.uid;
const isRemembered = (signIn: unknown): boolean => uidOf(signIn) === `user:${savedUserName()}`;

/** The copy must not sign somebody back in who has signed out here. */
const readCopy = (): unknown => {
  const copy = readRecord(COPY_KEY);
  return isRemembered(copy) ? copy : null;
};

/**
 * Where the sign-in client keeps the sign-in. On a full phone, the object database may not open or may take nothing
 * more, and a browser that runs out of space empties it; the client would then sign the person out. So there is a
 * copy in the local storage. That can't be the only place, as "Clear cache" wipes it.
 */
class SturdyDatabase extends ObjectDatabase {
  /** Otherwise the client would move to another store and clear this one, while all other tabs still use it. */
  override async _isAvailable(): Promise<boolean> {
    return true;
  }

  override async _get(key: string): Promise<unknown> {
    return (await super._get(key).catch(() => null)) ?? readCopy();
  }

  override async _set(key: string, value: unknown): Promise<void> {
    // While this tab was renewing a sign-in, another one may have ended it.
    const isOver = !isRemembered(value) && uidOf(readRecord(COPY_KEY)) !== uidOf(value);
    if (isOver && !isSigningIn()) return;
    writeText(COPY_KEY, JSON.stringify(value));
    await super._set(key, value).catch(() => {});
  }

  override async _remove(key: string): Promise<void> {
    removeText(COPY_KEY);
    await super._remove(key);
  }
}

export const sturdyDatabase = SturdyDatabase as unknown as Persistence;
