import { type FxAssets, normalizeFxAssets } from '../../domain/app/fxAssets';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';

export const FX_ASSETS = 'app_data/fxassets';

/** What every phone follows of the store of effect files. */
export const createFxAssetNews = (db: DbAdapter) => ({
  subscribe: (onAssets: (assets: FxAssets) => void, onError?: OnError): Stop =>
    db.subscribe(FX_ASSETS, value => onAssets(normalizeFxAssets(value)), onError),
});
