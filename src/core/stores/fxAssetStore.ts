import {
  type FxAsset,
  type FxAssets,
  type FxSlot,
  MAX_FX_NAME,
  normalizeFxAssets,
} from '../../domain/app/fxAssets';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { createFxAssetNews, FX_ASSETS } from './fxAssetNews';
import { stamp } from './stamp';

/** Effect files that replace the built-in ones, or lie over the card. */
export const createFxAssetStore = (db: DbAdapter) => ({
  fetchAll: async (): Promise<FxAssets> => normalizeFxAssets(await db.get(FX_ASSETS)),

  ...createFxAssetNews(db),

  /** Fields that aren't given stay as they are, as another editor may be changing them. */
  set: async (slot: FxSlot, asset: Partial<Omit<FxAsset, 'v'>>, by = ''): Promise<void> => {
    const { by: who, ts: v } = stamp(by);
    const { committed } = await db.transact(`${FX_ASSETS}/${slot}`, stored => {
      const { name = '', ...next } = { ...(isRecord(stored) ? stored : {}), ...asset };
      const shortName = String(name).slice(0, MAX_FX_NAME);
      return next.url ? { ...next, name: shortName, v, by: who } : undefined;
    });
    if (!committed) throw new Error('This file was removed meanwhile.');
  },

  clear: (slot: FxSlot): Promise<void> => db.set(`${FX_ASSETS}/${slot}`, null),
});
