import type { FxAsset } from '../../domain/fxAssets';
import { FX_BOLT_URL, fxAssetUrl, fxLayers } from '../fxAssets';
import { clamp01, T } from './timeline';

/** The clips and pictures that play over the card during the scene. */
export interface Footage {
  render(t: number, shiftX: number, shiftY: number): void;
  destroy(): void;
}

const PICTURE_MS = 1500;

/** Documents that only imitate a page can't play clips. */
const canPlayMedia = (): boolean => !/jsdom|happy-?dom/i.test(navigator.userAgent);

const cover = (element: HTMLElement, card: HTMLElement): void => {
  const { left, top, width, height } = card.getBoundingClientRect();
  const corner = Number.parseFloat(getComputedStyle(card).borderTopLeftRadius) || 16;
  element.classList.add('shx-media');
  element.setAttribute('aria-hidden', 'true');
  Object.assign(element.style, {
    left: `${left}px`,
    top: `${top}px`,
    width: `${width}px`,
    height: `${height}px`,
    borderRadius: `${corner}px`,
  });
};

const playClip = (url: string): HTMLVideoElement => {
  const clip = document.createElement('video');
  Object.assign(clip, { muted: true, playsInline: true, loop: false, preload: 'auto', src: url });
  return clip;
};

const start = (clip: HTMLVideoElement): void => {
  clip.play().catch(() => clip.remove());
};

const addLayer = (card: HTMLElement, { kind, url, blend, opacity = 1 }: FxAsset): HTMLElement => {
  const layer = kind === 'video' ? playClip(url) : Object.assign(new Image(), { src: url });
  cover(layer, card);
  layer.classList.add('shx-layer');
  layer.style.mixBlendMode = blend ?? 'screen';
  layer.style.opacity = String(opacity);
  document.body.append(layer);
  if (layer instanceof HTMLVideoElement) start(layer);
  return layer;
};

/** Takes a clip's file from memory too, not only from the page. */
const discard = (element: HTMLElement): void => {
  element.remove();
  if (!(element instanceof HTMLVideoElement)) return;
  element.pause();
  element.removeAttribute('src');
  element.load();
};

export const startFootage = (card: HTMLElement): Footage | null => {
  if (!canPlayMedia()) return null;
  const bolt = playClip(fxAssetUrl('bolt', FX_BOLT_URL));
  cover(bolt, card);
  bolt.classList.add('shx-footage');
  document.body.append(bolt);
  start(bolt);
  const layers = fxLayers('lock').map(asset => addLayer(card, asset));
  const fade = setTimeout(() => {
    for (const layer of layers) {
      if (layer instanceof HTMLImageElement) layer.style.opacity = '0';
    }
  }, PICTURE_MS);
  return {
    render(t, shiftX, shiftY) {
      const shown = clamp01((t - 150) / 140) * (1 - clamp01((t - T.hit) / 380)) * 0.95;
      bolt.style.opacity = String(shown);
      bolt.style.transform = `translate(${shiftX}px, ${shiftY}px)`;
    },
    destroy() {
      clearTimeout(fade);
      for (const element of [bolt, ...layers]) discard(element);
    },
  };
};
