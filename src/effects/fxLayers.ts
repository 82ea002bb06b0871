import { FX_LAYER_SLOTS, type FxAsset, type FxLayerWhen } from '../domain/app/fxAssets';
import { fxAsset } from './fxAssets';

/** The uploaded layers of one moment, in slot order. */
export const fxLayers = (when: FxLayerWhen): FxAsset[] =>
  FX_LAYER_SLOTS.flatMap(slot => {
    const asset = fxAsset(slot);
    return asset?.when === when ? [asset] : [];
  });
