import type { FxAsset, FxAssets, FxSlot } from '../domain/app/fxAssets';

/** The lightning over a card that locks; an uploaded `bolt` file takes its place. */
export const FX_BOLT_URL = '/fx/bolt.mp4';

interface FxAssetSource {
  subscribe(onValue: (assets: FxAssets) => void, onError?: (error: unknown) => void): () => void;
}

let current: FxAssets = {};

/** Keeps the uploaded effect files current; answers a function that stops. */
export const syncFxAssets = (source: FxAssetSource): (() => void) => {
  try {
    return source.subscribe(
      assets => {
        current = assets;
      },
      // The built-in files, or the last known uploads, go on.
      () => {},
    );
  } catch {
    return () => {};
  }
};

export const fxAsset = (slot: FxSlot): FxAsset | null => current[slot] ?? null;

export const fxAssetUrl = (slot: FxSlot, builtIn: string): string => fxAsset(slot)?.url ?? builtIn;
