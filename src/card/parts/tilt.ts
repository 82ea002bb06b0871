import { prefersReducedMotion } from '../../effects/lockLoader';

const PROPERTIES = ['--px', '--py', '--rx', '--ry'] as const;
/** Degrees from edge to edge of the card. */
const SIDEWAYS = 5;
const UPWARDS = 4;

/** Turns a card towards the pointer. The style sheet also shifts its pictures by --px and --py. */
export const tiltCard = (card: HTMLElement, event: PointerEvent): void => {
  if (event.pointerType === 'touch' || prefersReducedMotion()) return;
  const { left, top, width, height } = card.getBoundingClientRect();
  const px = (event.clientX - left) / width - 0.5;
  const py = (event.clientY - top) / height - 0.5;
  card.style.setProperty('--px', px.toFixed(3));
  card.style.setProperty('--py', py.toFixed(3));
  card.style.setProperty('--rx', `${(px * SIDEWAYS).toFixed(2)}deg`);
  card.style.setProperty('--ry', `${(-py * UPWARDS).toFixed(2)}deg`);
};

export const levelCard = (card: HTMLElement): void => {
  for (const property of PROPERTIES) card.style.removeProperty(property);
};
