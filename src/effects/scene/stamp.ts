import { PRESSED } from '../lockPress';
import type { SceneState } from './sceneState';
import { clamp01, easeInCubic, T } from './timeline';

/** What says on a card that the pick is locked. */
const BADGE = '[data-scene="foot"] > .locked';

/** It comes down from above the card and lands as the halves meet. */
const FALL = { from: T.hit - 110, size: 1.5, degrees: -5 } as const;

export interface Stamp {
  readonly element: HTMLElement;
  render(t: number): void;
}

/** The badge's middle and size on the card. */
const placeOf = (badge: Element, card: Element): SceneState['badge'] => {
  const [outer, inner] = [card.getBoundingClientRect(), badge.getBoundingClientRect()];
  return {
    x: inner.left - outer.left + inner.width / 2,
    y: inner.top - outer.top + inner.height / 2,
    w: inner.width,
    h: inner.height,
  };
};

/**
 * Stamps the card with its badge, whole, above both halves and all lightning. Null while the card has none:
 * what isn't locked is not said to be.
 */
export const createStamp = (card: HTMLElement, scene: SceneState): Stamp | null => {
  const badge = card.querySelector(BADGE);
  const place = badge && placeOf(badge, card);
  if (!badge || !place) return null;
  scene.badge = place;

  // The badge takes its colours from the card and the foot around it, which themselves stay unseen.
  const foot = badge.parentElement!.cloneNode(false) as HTMLElement;
  const frame = card.cloneNode(false) as HTMLElement;
  foot.append(badge.cloneNode(true));
  frame.removeAttribute('id');
  frame.removeAttribute(PRESSED);
  frame.style.visibility = '';
  frame.classList.add('shx-clone');
  frame.append(foot);
  const { x, y, w, h } = place;
  Object.assign(foot.style, {
    left: `${x - w / 2 - card.clientLeft}px`,
    top: `${y - h / 2 - card.clientTop}px`,
    width: `${w}px`,
    height: `${h}px`,
  });

  const element = Object.assign(document.createElement('div'), { className: 'shx-stamp' });
  element.style.inset = `${scene.margin}px`;
  element.style.transformOrigin = `${x}px ${y}px`;
  element.append(frame);
  return {
    element,
    render(t) {
      const fallen = clamp01((t - FALL.from) / (T.hit - FALL.from));
      const left = 1 - easeInCubic(fallen);
      element.style.opacity = String(clamp01(2 * fallen));
      element.style.transform = `scale(${1 + left * FALL.size}) rotate(${left * FALL.degrees}deg)`;
    },
  };
};
