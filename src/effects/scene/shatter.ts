import { graphics } from '../graphics';
import './scene.css';
import { createCanvases } from './canvases';
import type { Material } from './color';
import { type Footage, startFootage } from './footage';
import { buildHalf, moveHalf } from './halves';
import {
  advanceScene,
  createSceneState,
  LOW_DENSITY,
  type SceneLook,
  type SceneState,
} from './sceneState';
import { createStamp, type Stamp } from './stamp';
import { readPoses } from './stillCard';
import { shakeAt, swellAt, T } from './timeline';

export interface ShatterOptions extends SceneLook {
  /** False leaves out the footage and the uploaded layers. */
  media?: boolean;
  /** Read by the player only. */
  sound?: boolean;
}

export interface ShatterScene {
  /** Draws the scene at that many ms from its start. */
  render(tMs: number): void;
  /** Takes every layer away and shows the card again. */
  destroy(): void;
  /** Fewer particles and less bloom from here on. */
  dropQuality(): void;
  readonly duration: number;
  readonly matL: Material;
  readonly matR: Material;
  readonly host: HTMLElement;
}

const MIN_WIDTH = 120;
const MIN_HEIGHT = 80;
const MAX_PIXEL_RATIO = 2;
/** On the hidden card: its own effects pause meanwhile. */
const TORN = 'data-torn';

export const canShatter = (): boolean => {
  try {
    return document.createElement('canvas').getContext('2d') !== null;
  } catch {
    return false;
  }
};

export const isLite = (): boolean => {
  try {
    return graphics().preset === 'low';
  } catch {
    return false;
  }
};

const centreOf = (card: HTMLElement): { x: number; y: number } => {
  const { left, top, width, height } = card.getBoundingClientRect();
  return { x: left + width / 2, y: top + height / 2 };
};

const shakeOf = (scene: SceneState, t: number): { x: number; y: number } => {
  const power = shakeAt(scene, t);
  return {
    x: (power * (Math.sin(0.09 * t) + 0.7 * Math.sin(0.231 * t + 1.3))) / 1.7,
    y: (power * (Math.cos(0.117 * t) + 0.6 * Math.sin(0.19 * t + 0.4))) / 1.6,
  };
};

/** The card may lean, and it gives under the finger: by the strike it stands straight. */
const straighten = (card: HTMLElement, stage: HTMLElement): void => {
  const { transform, scale } = getComputedStyle(card);
  const held = { transform, scale };
  stage.animate([held, { transform: 'none', scale: 'none' }], {
    duration: T.strike,
    easing: 'ease-out',
  });
};

const createHost = ({ w, h, margin }: SceneState, card: HTMLElement): HTMLElement => {
  const host = Object.assign(document.createElement('div'), { className: 'shx' });
  host.setAttribute('aria-hidden', 'true');
  const { x, y } = centreOf(card);
  Object.assign(host.style, {
    left: `${x - w / 2 - margin}px`,
    top: `${y - h / 2 - margin}px`,
    width: `${w + 2 * margin}px`,
    height: `${h + 2 * margin}px`,
  });
  return host;
};

const buildScene = (card: HTMLElement, scene: SceneState, media: boolean): ShatterScene => {
  const host = createHost(scene, card);
  const shownAs = card.style.visibility;
  let footage: Footage | null = null;
  const destroy = (): void => {
    host.remove();
    footage?.destroy();
    footage = null;
    card.removeAttribute(TORN);
    if (card.isConnected) card.style.visibility = shownAs;
  };

  try {
    const ratio = scene.lite ? 1 : Math.min(MAX_PIXEL_RATIO, window.devicePixelRatio || 1);
    const canvases = createCanvases(scene, ratio);
    const poses = readPoses(card);
    const halves = [buildHalf(card, scene, -1, poses), buildHalf(card, scene, 1, poses)];
    const stage = Object.assign(document.createElement('div'), { className: 'shx-stage' });
    stage.style.inset = `${scene.margin}px`;
    stage.append(...halves.map(({ half }) => half));
    straighten(card, stage);
    host.append(canvases.under, stage, ...canvases.over);
    if (media && !scene.lite) footage = startFootage(card);

    const placed = { x: Number.parseFloat(host.style.left), y: Number.parseFloat(host.style.top) };
    (card.parentElement ?? document.body).append(host);
    // A transformed ancestor moves even fixed layers.
    const shown = host.getBoundingClientRect();
    const correction = { x: placed.x - shown.left, y: placed.y - shown.top };
    const origin = centreOf(card);
    card.style.visibility = 'hidden';
    card.setAttribute(TORN, '');

    let stamp: Stamp | null = null;
    const render = (tMs: number): void => {
      const t = Math.min(T.end, Math.max(0, tMs));
      const centre = centreOf(card);
      if (t >= T.slam && !stamp) {
        stamp = createStamp(card, scene);
        if (stamp) host.append(stamp.element);
      }
      stamp?.render(t);
      advanceScene(scene, t);
      for (const half of halves) moveHalf(scene, half, t);

      const shake = shakeOf(scene, t);
      const x = centre.x - origin.x + correction.x + shake.x;
      const y = centre.y - origin.y + correction.y + shake.y;
      host.style.transform = `translate(${x}px, ${y}px) scale(${swellAt(t)})`;
      footage?.render(t, shake.x, shake.y);

      canvases.draw(t);
    };

    return {
      render,
      destroy,
      dropQuality() {
        scene.density = Math.min(scene.density, LOW_DENSITY);
      },
      duration: T.end,
      matL: scene.home.material,
      matR: scene.away.material,
      host,
    };
  } catch (error) {
    destroy();
    throw error;
  }
};

/** Tears the card in two; null when the card can't be torn here. */
export const createShatter = (
  card: HTMLElement | null,
  { media = true, lite = isLite(), ...look }: ShatterOptions = {},
): ShatterScene | null => {
  if (!card?.isConnected || !canShatter()) return null;
  const { offsetWidth: w, offsetHeight: h } = card;
  if (w < MIN_WIDTH || h < MIN_HEIGHT) return null;
  const radius = Number.parseFloat(getComputedStyle(card).borderTopLeftRadius) || 20;
  return buildScene(card, createSceneState({ w, h, radius }, { ...look, lite }), media);
};
