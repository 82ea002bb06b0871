import { type GraphicsCaps, graphics } from '../../effects/graphics';
import { releaseCard } from '../../effects/lockPress';
import { lockSounds } from '../../effects/lockSounds';
import { quietly } from '../../effects/quietly';
import { playBurst } from './playBurst';
import './seal.css';

export const SEAL_MS = 1400;
/** Carries the pick while the card is being sealed. */
export const SEAL_ATTR = 'data-sealing';

export type SealChoice = 'W' | 'D' | 'L';

export const SEAL_COLORS: Readonly<Record<SealChoice, readonly [main: string, light: string]>> = {
  W: ['#ffd54f', '#fff7d6'],
  D: ['#9fe8ff', '#e6fbff'],
  L: ['#ff8fb1', '#ffe3ec'],
};
const SPARKS = 130;

interface SealOrigin {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** The middle of the pressed pick button, else of the card, with the card's size. */
export const sealOrigin = (card: Element): SealOrigin =>
  quietly(() => {
    const box = card.getBoundingClientRect();
    const pick =
      card.querySelector('.pick[aria-pressed="true"]') ?? card.querySelector('.pick.on') ?? card;
    const { left, top, width, height } = pick.getBoundingClientRect();
    return {
      x: left - box.left + width / 2,
      y: top - box.top + height / 2,
      w: box.width,
      h: box.height,
    };
  }) ?? { x: 0, y: 0, w: 0, h: 0 };

export const clearSeal = (card: HTMLElement): void => {
  quietly(() => {
    card.removeAttribute(SEAL_ATTR);
    card.style.removeProperty('--sx');
    card.style.removeProperty('--sy');
  });
};

const markSeal = (card: HTMLElement, { x, y, w, h }: SealOrigin, choice: SealChoice): void => {
  card.removeAttribute(SEAL_ATTR);
  // Reading the layout lets the animations start over when a seal follows another.
  void card.offsetWidth;
  if (w > 0 && h > 0) {
    card.style.setProperty('--sx', `${((x / w) * 100).toFixed(1)}%`);
    card.style.setProperty('--sy', `${((y / h) * 100).toFixed(1)}%`);
  }
  card.setAttribute(SEAL_ATTR, choice);
};

interface SealOptions {
  choice?: SealChoice;
  visuals?: boolean;
  caps?: GraphicsCaps;
  burst?: (
    card: HTMLElement,
    options: { x: number; y: number; colors: readonly string[]; count: number; caps: GraphicsCaps },
  ) => { cancel?(): void } | null | undefined;
  sound?: (kind: 'lock') => unknown;
  haptic?: (pattern: number[]) => unknown;
  win?: Pick<Window, 'setTimeout' | 'clearTimeout'>;
}

/** Seals a locked card: sound, flash, bounce, sparks. Answers a function that takes what can be seen of it back. */
export const playSeal = (
  card: HTMLElement | null,
  {
    choice = 'W',
    visuals = true,
    caps = graphics().caps,
    burst = playBurst,
    sound = () => lockSounds().seal(),
    haptic = pattern => lockSounds().vibrate(pattern),
    win = window,
  }: SealOptions = {},
): { cancel(): void } | null => {
  quietly(() => sound('lock'));
  if (card) releaseCard(card);
  if (!card || !visuals || !caps.motion) return null;
  const origin = sealOrigin(card);
  quietly(() => markSeal(card, origin, choice));
  const timer = win.setTimeout(() => clearSeal(card), SEAL_MS);
  const { x, y, w } = origin;
  const colors = SEAL_COLORS[choice] ?? SEAL_COLORS.W;
  const sparks =
    caps.scene >= 2 && w > 0
      ? quietly(() => burst(card, { x, y, colors, count: SPARKS, caps }))
      : undefined;
  quietly(() => haptic([18, 30, 40]));
  return {
    cancel() {
      quietly(() => sparks?.cancel?.());
      win.clearTimeout(timer);
      clearSeal(card);
    },
  };
};
