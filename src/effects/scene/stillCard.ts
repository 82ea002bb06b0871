/**
 * What moves on a card (foil, rings, sparks, a glowing border) keeps its place in the copies that the scene
 * tears: a copy's own animations would start anew, or jump to where they rest.
 */

/** How an element, or one of its pseudo-elements, looks at this moment. */
export interface Pose {
  /** Place of the element among all of the card's. */
  readonly part: number;
  readonly pseudo: string | null;
  readonly look: readonly (readonly [property: string, value: string])[];
}

const partsOf = (card: Element): Element[] => [card, ...card.querySelectorAll('*')];

/** What keyframes hold besides the properties that they change. */
const TIMING = ['offset', 'computedOffset', 'easing', 'composite'];

const cssName = (property: string): string =>
  property.startsWith('--') ? property : property.replace(/[A-Z]/g, '-$&').toLowerCase();

export const readPoses = (card: HTMLElement): Pose[] => {
  const parts = partsOf(card);
  return card.getAnimations({ subtree: true }).flatMap(({ effect }) => {
    if (!(effect instanceof KeyframeEffect) || !effect.target) return [];
    const now = getComputedStyle(effect.target, effect.pseudoElement);
    const moved = new Set(effect.getKeyframes().flatMap(frame => Object.keys(frame)));
    const names = [...moved].filter(name => !TIMING.includes(name)).map(cssName);
    return {
      part: parts.indexOf(effect.target),
      pseudo: effect.pseudoElement,
      look: names.map(name => [name, now.getPropertyValue(name)] as const),
    };
  });
};

/** Gives a fresh copy the card's pose. Pseudo-elements take theirs from a style sheet, which is the answer. */
export const strikePoses = (copy: HTMLElement, poses: readonly Pose[]): string => {
  const parts = partsOf(copy) as HTMLElement[];
  const rules = poses.map(({ part, pseudo, look }) => {
    const element = parts[part];
    if (!pseudo) {
      for (const [name, value] of look) element?.style.setProperty(name, value);
      return '';
    }
    element?.setAttribute('data-part', String(part));
    const lines = look.map(([name, value]) => `${name}:${value}!important`).join(';');
    return `.shx-clone [data-part="${part}"]${pseudo}{${lines}}`;
  });
  return rules.join('');
};
