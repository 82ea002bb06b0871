/*
 * Describes the slots for uploaded card effects and turns the stored node into a map of usable
 * files. The option lists serve both as choices with labels and as the source of the id types, so
 * a new row widens the type and is accepted by the normalizer at once. An entry stands or falls
 * with its link; its other fields are repaired with defaults.
 */
import { clamp } from '../base/clamp';
import { isRecord } from '../base/isRecord';
import { isSecureLink } from '../base/links';

/** Slots whose upload takes the place of a built-in file. */
export const FX_ASSET_SLOTS = [
  {
    slot: 'bolt',
    label: '⚡ Lightning footage',
    hint: 'Plays over the card when it is locked (black background, bright bolts). Replaces the built-in footage.',
    accept: 'video',
    builtin: '/fx/bolt.mp4',
  },
  {
    slot: 'gold',
    label: '🥇 Gold texture',
    hint: 'Foil on Gold cards. Replaces the built-in texture.',
    accept: 'image',
    builtin: '/fx/gold.webp',
  },
  {
    slot: 'frame',
    label: '🔌 Electric frame',
    hint: 'The crackling border of a charged card (black background). Replaces the built-in frame.',
    accept: 'image',
    builtin: '/fx/frame.webp',
  },
] as const;

/** Slots that lay a file of their own over the card. */
export const FX_LAYER_SLOTS = ['layer1', 'layer2', 'layer3'] as const;

type FxLayerSlot = (typeof FX_LAYER_SLOTS)[number];
export type FxSlot = (typeof FX_ASSET_SLOTS)[number]['slot'] | FxLayerSlot;

const FX_SLOTS: readonly FxSlot[] = [...FX_ASSET_SLOTS.map(({ slot }) => slot), ...FX_LAYER_SLOTS];

/**
 * The ids are CSS blend mode names; an unknown one becomes "screen".
 */
export const FX_BLENDS = [
  { id: 'screen', label: 'Screen (black disappears)' },
  { id: 'lighten', label: 'Lighten' },
  { id: 'plus-lighter', label: 'Add (glow)' },
  { id: 'normal', label: 'Normal' },
] as const;
type FxBlend = (typeof FX_BLENDS)[number]['id'];

export const FX_LAYER_WHEN = [
  { id: 'lock', label: 'When the prediction is locked' },
  { id: 'charge', label: 'While the card is charged (hover)' },
] as const;
export type FxLayerWhen = (typeof FX_LAYER_WHEN)[number]['id'];

/** An uploaded effect file; `blend`, `opacity` and `when` are set on layers only. */
export interface FxAsset {
  url: string;
  kind: 'video' | 'image';
  name: string;
  /** Time of the upload in ms, 0 when unknown. */
  v: number;
  blend?: FxBlend;
  opacity?: number;
  when?: FxLayerWhen;
}
export type FxAssets = { [slot in FxSlot]?: FxAsset };

export const MAX_FX_NAME = 60;
const DEFAULT_OPACITY = 0.8;
/** Eight characters of scheme, then 4 to 780. */
const LINK_SHAPE = /^[^\s"'<>]{12,788}$/;

/**
 * Quotes, angle brackets and white space are refused, so an accepted link cannot end a quoted text
 * it is put into.
 */
export const isFxAssetUrl = (value: unknown): value is string =>
  typeof value === 'string' && isSecureLink(value) && LINK_SHAPE.test(value);

/**
 * An opacity of 0, or one that is no number, becomes 0.8 before the clamp; so 0.05 gives 0.1, but
 * 0 gives 0.8.
 */
const layerLook = (raw: Record<string, unknown>) => ({
  blend: FX_BLENDS.find(({ id }) => id === raw.blend)?.id ?? 'screen',
  opacity: clamp(Number(raw.opacity) || DEFAULT_OPACITY, 0.1, 1),
  when: FX_LAYER_WHEN.find(({ id }) => id === raw.when)?.id ?? 'lock',
});

/** The usable files of the stored node, by slot. */
export const normalizeFxAssets = (raw: unknown): FxAssets => {
  const stored = isRecord(raw) ? raw : {};
  const assets: FxAssets = {};
  // Walking the known slots, not the stored keys, keeps unknown keys out.
  for (const slot of FX_SLOTS) {
    const entry = stored[slot];
    if (!isRecord(entry) || !isFxAssetUrl(entry.url)) continue;
    // Brackets go before the cut, so they don't use up the 60 characters. For a slot that is no
    // layer the spread gets false and adds nothing, even if the entry holds a blend or opacity.
    assets[slot] = {
      url: entry.url,
      kind: entry.kind === 'video' ? 'video' : 'image',
      name: String(entry.name ?? '')
        .replace(/[<>]/g, '')
        .slice(0, MAX_FX_NAME),
      v: Number(entry.v) || 0,
      ...(FX_LAYER_SLOTS.some(layer => layer === slot) && layerLook(entry)),
    };
  }
  return assets;
};
