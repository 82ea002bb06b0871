import { gfx, isCalm } from '../settings/graphics';
import type { Point, TableDesk } from '../tableState';

/** Where things fly, and how they get there. */

export const canAnimate = (): boolean =>
  !isCalm() && typeof globalThis.Element?.prototype.animate === 'function';

/** Flights, sparks and shows; without them, things glide to their places. */
export const canFly = (): boolean => canAnimate() && gfx.is('medium');

/** The layer over the whole table, made when it is first needed. It never takes a touch. */
export const stageOf = ({ nodes: { table } }: TableDesk): HTMLElement | null => {
  const standing = table?.querySelector<HTMLElement>(':scope > .dm-stage');
  if (standing || !table) return standing ?? null;
  const stage = document.createElement('div');
  stage.className = 'dm-stage';
  stage.setAttribute('aria-hidden', 'true');
  table.append(stage);
  return stage;
};

export const centreOf = (element: Element): Point => {
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
};

/** A point of the window in the coordinates in which the element's children are placed. */
export const pointIn = (element: Element, { x, y }: Point): Point => {
  const box = element.getBoundingClientRect();
  return { x: x - box.x, y: y - box.y };
};

/** Where a tile of the line belongs, even while it is still on its way there. */
export const slotOf = ({ nodes: { layer } }: TableDesk, link: HTMLElement) => {
  const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = link;
  const line = layer?.getBoundingClientRect();
  const scale = layer ? new DOMMatrix(getComputedStyle(layer).transform).a : 1;
  const centre: Point = {
    x: (line?.x ?? 0) + (offsetLeft + offsetWidth / 2) * scale,
    y: (line?.y ?? 0) + (offsetTop + offsetHeight / 2) * scale,
  };
  return { centre, longest: Math.max(offsetWidth, offsetHeight) * scale, scale };
};

export const makeElement = (look: string, style: Record<string, string> = {}): HTMLElement => {
  const element = document.createElement('i');
  element.className = look;
  for (const [name, value] of Object.entries(style)) element.style.setProperty(name, value);
  return element;
};

/** An element that exists for one movement, centred on the point. */
export const flourish = (
  parent: Element,
  look: string,
  { x, y }: Point,
  frames: Keyframe[],
  options: KeyframeAnimationOptions,
  style?: Record<string, string>,
): Animation => {
  const element = makeElement(look, { left: `${x}px`, top: `${y}px`, ...style });
  parent.append(element);
  const movement = element.animate(frames, { fill: 'both', ...options });
  movement.onfinish = () => element.remove();
  movement.oncancel = movement.onfinish;
  return movement;
};

/** Plays an animation from the style sheet, from the start even if it is still running. */
export const playClass = (desk: TableDesk, element: Element, name: string, ms: number): void => {
  const { classList } = element;
  if (classList.contains(name)) {
    classList.remove(name);
    element.getBoundingClientRect();
  }
  classList.add(name);
  desk.later(ms, () => classList.remove(name));
};
