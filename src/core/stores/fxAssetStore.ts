import {
  type FxAsset,
  type FxAssets,
  type FxSlot,
  normalizeFxAssets,
} from '../../domain/app/fxAssets';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';
import { stamp } from './stamp';

const ASSETS = 'app_data/fxassets';

/** Effect files that take the place of the built-in ones, or lie over the card. */
export const createFxAssetStore = (db: DbAdapter) => ({
  fetchAll: async (): Promise<FxAssets> => normalizeFxAssets(await db.get(ASSETS)),

  subscribe: (onAssets: (assets: FxAssets) => void, onError?: OnError): Stop =>
    db.subscribe(ASSETS, value => onAssets(normalizeFxAssets(value)), onError),

  set: (slot: FxSlot, asset: Omit<FxAsset, 'v'>, by = ''): Promise<void> => {
    const { by: who, ts: v } = stamp(by);
    return db.set(`${ASSETS}/${slot}`, { ...asset, v, by: who });
  },

  clear: (slot: FxSlot): Promise<void> => db.set(`${ASSETS}/${slot}`, null),
});
