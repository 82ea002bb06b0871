import { indexedDBLocalPersistence, type Persistence } from '@firebase/auth';
import { savedUserName } from '../device/currentUser';
import { readRecord, removeText, writeText } from '../device/deviceStorage';

/** What the sign-in client asks of a store. It has no name for that. */
interface Store {
  _isAvailable(): Promise<boolean>;
  _get(key: string): Promise<unknown>;
  _set(key: string, value: unknown): Promise<void>;
  _remove(key: string): Promise<void>;
}

const ObjectDatabase = indexedDBLocalPersistence as unknown as new () => Store;

const COPY_KEY = 'trovalo:signin';

/** Who has signed out here is not brought back by a copy. */
const readCopy = (): unknown => {
  const copy = readRecord(COPY_KEY);
  return copy?.uid === `user:${savedUserName()}` ? copy : null;
};

/**
 * Where the sign-in client keeps the sign-in. On a full phone the object database doesn't open or takes nothing, and
 * a browser short of room empties it; the client would then sign out its person. So the local storage has a copy. It
 * can't be the only place: "Clear cache" wipes it.
 */
class SturdyDatabase extends ObjectDatabase {
  /** Otherwise the client would move elsewhere, and clear this place under the feet of all other tabs. */
  override async _isAvailable(): Promise<boolean> {
    return true;
  }

  override async _get(key: string): Promise<unknown> {
    return (await super._get(key).catch(() => null)) ?? readCopy();
  }

  override async _set(key: string, value: unknown): Promise<void> {
    writeText(COPY_KEY, JSON.stringify(value));
    await super._set(key, value).catch(() => {});
  }

  override async _remove(key: string): Promise<void> {
    removeText(COPY_KEY);
    await super._remove(key);
  }
}

export const sturdyDatabase = SturdyDatabase as unknown as Persistence;
