/*
 * Keeps at most one card lit and writes the place of the light on it as CSS custom properties.
 * Pointer events on the document choose the card and store the newest position; a requested frame
 * then reads the card's box, lets shineVars turn both into values and sets them. The lit card, the
 * waiting position, the frame handle and the touch flag are shared by the listeners inside one
 * installation. Removing the installation drops the listeners, the frame and the light.
 */
import { afterPaint } from '../../core/loading/afterPaint';
import { type GraphicsCaps, graphics } from '../../effects/graphics';

const LIT = '.qc, .card';
const LIT_CLASS = 'qc-on';
const MAX_TILT = 7;
/**
 * `release` clears exactly these names, so a property that shineVars sets has to be listed here or
 * it would stay on the card.
 */
const PROPERTIES = ['--mx', '--my', '--o', '--rx', '--ry'] as const;
type ShineVars = { [property in (typeof PROPERTIES)[number]]?: string };

type Box = Pick<DOMRect, 'left' | 'top' | 'width' | 'height'>;
type Caps = Pick<GraphicsCaps, 'holo' | 'tilt' | 'motion'>;

/**
 * The size must be above 0, which shineVars checks first. From 10 with size 200, a pointer at 110
 * gives 0.5; places outside are held at 0 or 1.
 */
const part = (from: number, size: number, at: number): number =>
  Math.min(1, Math.max(0, (at - from) / size));

/** Where the light falls on a box when the pointer is at (x, y) of the viewport. */
export const shineVars = (
  { left, top, width, height }: Box,
  x: number,
  y: number,
  { tilt = false, max = MAX_TILT } = {},
): ShineVars | null => {
  // The comparisons are negated as a whole so that a NaN size is refused as well.
  if (!(width > 0 && height > 0 && Number.isFinite(x) && Number.isFinite(y))) return null;
  const across = part(left, width, x);
  const down = part(top, height, y);
  return {
    '--mx': `${(across * 100).toFixed(1)}%`,
    '--my': `${(down * 100).toFixed(1)}%`,
    '--o': '1',
    ...(tilt && {
      '--ry': `${((across - 0.5) * 2 * max).toFixed(2)}deg`,
      '--rx': `${((0.5 - down) * 2 * max).toFixed(2)}deg`,
    }),
  };
};

/** Lights the card under the pointer, at most once a frame. Answers a function that takes it all back. */
export const installCardShine = (
  doc: Document | null | undefined = globalThis.document,
  win: Window | null | undefined = globalThis.window,
  caps: () => Partial<Caps> = () => graphics().caps,
): (() => void) => {
  if (!doc || !win) return () => {};
  let lit: HTMLElement | null = null;
  let pointer: { x: number; y: number } | null = null;
  let frame = 0;
  let isTouching = false;

  // Asked at every event and frame, so a changed level takes effect at the next one. A failing
  // lookup counts as no shine.
  const shiningCaps = (): Partial<Caps> | null => {
    try {
      const now = caps();
      return now.holo || now.tilt ? now : null;
    } catch {
      return null;
    }
  };

  const release = (): void => {
    for (const property of PROPERTIES) lit?.style.removeProperty(property);
    lit?.classList.remove(LIT_CLASS);
    lit = null;
    pointer = null;
  };

  /** Taking the light away has the whole card styled and painted again: what the touch has done comes first. */
  const releaseSoon = (): void => {
    // A new press, or a light that has moved to another card before the callback runs, makes this
    // release void.
    const pressed = lit;
    afterPaint(() => {
      if (!isTouching && lit === pressed) release();
    });
  };

  const draw = (): void => {
    // Cleared before any early return; otherwise `move` would believe a frame was still waiting
    // and never ask for another.
    frame = 0;
    const now = shiningCaps();
    if (!lit || !pointer || !now) return;
    const tilt = lit.hasAttribute('data-tilt') && (now.tilt ?? 0) >= 1 && now.motion !== false;
    const vars = shineVars(lit.getBoundingClientRect(), pointer.x, pointer.y, { tilt });
    for (const [property, value] of Object.entries(vars ?? {})) {
      lit.style.setProperty(property, value);
    }
    pointer = null;
  };

  const move = ({ target, clientX, clientY, pointerType }: PointerEvent): void => {
    // A finger that scrolls the page lights nothing.
    if (pointerType === 'touch' && !isTouching) return;
    // Without shining caps the card becomes null, so the next move also puts out a light that is
    // already on.
    const card =
      shiningCaps() && target instanceof Element ? target.closest<HTMLElement>(LIT) : null;
    if (card !== lit) {
      release();
      lit = card;
      lit?.classList.add(LIT_CLASS);
    }
    if (!lit) return;
    pointer = { x: clientX, y: clientY };
    // Several moves before a frame share one request, and `draw` uses the last position stored.
    frame ||= win.requestAnimationFrame(draw);
  };

  const listeners: { [event in keyof DocumentEventMap]?: (event: PointerEvent) => void } = {
    pointermove: move,
    pointerdown(event) {
      // Set before `move`, which ignores a touch that isn't pressing.
      isTouching = event.pointerType === 'touch';
      move(event);
    },
    pointerup(event) {
      // A released mouse button changes nothing, since the mouse still hovers over the card.
      if (event.pointerType !== 'touch' && !isTouching) return;
      isTouching = false;
      releaseSoon();
    },
    pointerout({ relatedTarget, pointerType }) {
      // A related target means the pointer went to another element, and the next move handles
      // that. Only leaving the document ends the light here.
      if (relatedTarget) return;
      // Lifting a finger counts as leaving, too.
      if (pointerType === 'touch') releaseSoon();
      else release();
    },
    visibilitychange() {
      if (doc.hidden) release();
    },
  };
  // A cancelled touch ends like a lifted one. This must come before the entries are collected, or
  // it would get no listener.
  listeners.pointercancel = listeners.pointerup;

  const entries = Object.entries(listeners) as [string, EventListener][];
  for (const [event, listener] of entries) {
    doc.addEventListener(event, listener, { passive: true });
  }
  return () => {
    for (const [event, listener] of entries) doc.removeEventListener(event, listener);
    win.cancelAnimationFrame(frame);
    release();
  };
};
