import type { FxAsset } from '../../domain/app/fxAssets';
import { FX_BOLT_URL, fxAssetUrl } from '../fxAssets';
import { fxLayers } from '../fxLayers';
import { clamp01, T } from './timeline';

/** The clips and pictures that play over the card during the scene. */
export interface Footage {
  render(t: number, shiftX: number, shiftY: number): void;
  destroy(): void;
}

/** Uploaded pictures come with the strike and go with the hit; the style sheet fades them. */
const PICTURES = { from: T.strike - 50, to: T.hit } as const;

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

interface Layer {
  element: HTMLElement;
  opacity: number;
}

const addLayer = (card: HTMLElement, { kind, url, blend, opacity = 1 }: FxAsset): Layer => {
  const isClip = kind === 'video';
  const element = isClip ? playClip(url) : Object.assign(new Image(), { src: url });
  cover(element, card);
  element.classList.add('shx-layer');
  element.style.mixBlendMode = blend ?? 'screen';
  element.style.opacity = isClip ? String(opacity) : '0';
  document.body.append(element);
  if (element instanceof HTMLVideoElement) start(element);
  return { element, opacity };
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
  const pictures = layers.filter(({ element }) => element instanceof HTMLImageElement);
  return {
    render(t, shiftX, shiftY) {
      const shown = clamp01((t - 150) / 140) * (1 - clamp01((t - T.hit) / 380)) * 0.95;
      bolt.style.opacity = String(shown);
      bolt.style.transform = `translate(${shiftX}px, ${shiftY}px)`;
      const isPictured = t >= PICTURES.from && t < PICTURES.to;
      for (const { element, opacity } of pictures) {
        element.style.opacity = isPictured ? String(opacity) : '0';
      }
    },
    destroy() {
      for (const element of [bolt, ...layers.map(layer => layer.element)]) discard(element);
    },
  };
};
