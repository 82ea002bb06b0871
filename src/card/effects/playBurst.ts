/*
 * Plays one burst on a temporary canvas laid into an element and answers a promise that can be
 * cancelled. playBurst fills in the defaults and checks whether anything can be shown; startBurst
 * then measures, adds the canvas, makes the particles and runs a frame loop that steps and draws
 * them. The natural end, a cancel, a hidden page and a removed element all go through the one
 * `finish`, which cleans up and resolves the promise.
 */
import { clamp } from '../../domain/base/clamp';
import { type GraphicsCaps, graphics, reportFps } from '../../effects/graphics';
import { burstCount, burstRings, drawBurst, makeBurstParticles, stepBurst } from './burst';
import './burst.css';

export const BURST_SECONDS = 1.15;
/** From this time on, in seconds, a burst ends with its last particle. */
const EARLIEST_END = 0.9;
/**
 * After a stalled frame the particles jump by 0.05 seconds at most. Rings and the end of the burst
 * still follow the real clock.
 */
const MAX_STEP = 0.05;
/** A shorter burst says nothing about the frame rate. */
const MIN_MEASURE = 0.4;
const MIN_SIDE = 8;
const DEFAULT_COLORS = ['#ffd54f', '#fff'];

export interface BurstOptions {
  /** Centre in px of the element; the middle when left out. */
  x?: number;
  y?: number;
  colors?: readonly string[];
  count?: number;
  caps?: GraphicsCaps;
  rings?: boolean;
  rng?: () => number;
  win?: Window;
  doc?: Document;
}

export interface BurstResult {
  played: boolean;
  frames?: number;
  /** Frames a second, if there were enough to tell. */
  fps?: number;
}
/**
 * Cancelling resolves the promise with `played: false` rather than rejecting it. What `then`
 * answers is a new promise without `cancel`.
 */
export type Burst = Promise<BurstResult> & { cancel(): void };

const asBurst = (result: Promise<BurstResult>, cancel = (): void => {}): Burst =>
  Object.assign(result, { cancel });

const unplayed = (): Burst => asBurst(Promise.resolve({ played: false }));

const sizeOf = (element: HTMLElement): { w: number; h: number } => {
  const box = element.getBoundingClientRect();
  // The client size is 0 for an inline element, for example; the box is measured instead.
  return {
    w: Math.round(element.clientWidth || box.width),
    h: Math.round(element.clientHeight || box.height),
  };
};

const addCanvas = (
  element: HTMLElement,
  doc: Document,
  { w, h }: { w: number; h: number },
  ratio: number,
): CanvasRenderingContext2D | null => {
  const canvas = doc.createElement('canvas');
  const context = canvas.getContext('2d');
  // Given up before the canvas is attached, so the element stays as it was.
  if (!context) return null;
  canvas.width = Math.round(w * ratio);
  canvas.height = Math.round(h * ratio);
  canvas.className = 'burst';
  canvas.setAttribute('aria-hidden', 'true');
  // Must follow the setting of width and height, which resets the context and its transform. From
  // here on drawing is in px of the element.
  context.scale(ratio, ratio);
  element.append(canvas);
  return context;
};

const startBurst = (
  element: HTMLElement,
  count: number,
  { x, y, colors, caps, rings, rng, win, doc }: BurstOptions & { win: Window; doc: Document },
): Burst => {
  const size = sizeOf(element);
  if (size.w < MIN_SIDE || size.h < MIN_SIDE) return unplayed();
  // The caps limit the sharpness: a screen ratio of 3 with a `dpr` of 2 gives 2. It doesn't go
  // below 1.
  const ratio = clamp(win.devicePixelRatio || 1, 1, Math.max(1, caps?.dpr ?? 1));
  const context = addCanvas(element, doc, size, ratio);
  if (!context) return unplayed();

  // One coordinate alone isn't enough; then both fall back to the middle.
  const isPlaced = Number.isFinite(x) && Number.isFinite(y);
  const centre = {
    x: isPlaced ? clamp(x!, 0, size.w) : size.w / 2,
    y: isPlaced ? clamp(y!, 0, size.h) : size.h / 2,
  };
  const palette = colors?.length ? colors : DEFAULT_COLORS;
  // Larger elements throw their particles faster: a longest side of 420 px gives 1, 300 px about
  // 0.71, and 588 px or more 1.4.
  const power = clamp(Math.max(size.w, size.h) / 420, 0.7, 1.4);
  const particles = makeBurstParticles({ count, ...centre, colors: palette, rng, power });
  const waves =
    rings === false ? [] : burstRings({ ...centre, ...size, colors: palette, caps: caps! });

  // The promise runs its function at once, so the real `finish` is in place before `cancel` is
  // handed out.
  let finish: (played: boolean) => void = () => {};
  const result = new Promise<BurstResult>(resolve => {
    let frame = 0;
    let frames = 0;
    let first = 0;
    let last = 0;
    let isOver = false;

    // Frames stop while a page is hidden, which says nothing about the device.
    let wasHidden = false;
    const onHidden = (): void => {
      // Once set it stays set, so coming back to the page can't make the measurement count again.
      wasHidden ||= doc.hidden;
      if (wasHidden) finish(false);
    };

    finish = played => {
      // Several endings can meet, such as a cancel after the last frame; only the first one cleans
      // up, reports and resolves.
      if (isOver) return;
      isOver = true;
      win.cancelAnimationFrame(frame);
      doc.removeEventListener('visibilitychange', onHidden);
      context.canvas.remove();
      const seconds = (last - first) / 1000;
      // The rate needs two frames or more, enough time between them and a page that was visible
      // throughout.
      const isMeasured = !wasHidden && frames > 1 && seconds >= MIN_MEASURE;
      const fps = isMeasured ? frames / seconds : undefined;
      if (fps !== undefined) reportFps(fps);
      resolve({ played, frames, fps });
    };

    const draw = (now: number): void => {
      // Also catches a page that was already hidden when the burst began, for which no event
      // comes.
      onHidden();
      if (!element.isConnected) finish(false);
      if (isOver) return;
      // The clock starts at the first frame, not at the request. Its step is therefore 0, and the
      // particles are first drawn at the centre.
      if (frames === 0) first = last = now;
      const dt = clamp((now - last) / 1000, 0, MAX_STEP);
      last = now;
      frames += 1;
      const t = (now - first) / 1000;
      const alive = stepBurst(particles, dt);
      drawBurst(context, particles, waves, t, size.w, size.h);
      // Embers can live up to 1.15 seconds, so the time limit matters as much as the count of the
      // living.
      if (t >= BURST_SECONDS || (alive === 0 && t > EARLIEST_END)) finish(true);
      else frame = win.requestAnimationFrame(draw);
    };

    doc.addEventListener('visibilitychange', onHidden);
    frame = win.requestAnimationFrame(draw);
  });
  return asBurst(result, () => finish(false));
};

/** Sparks and embers over an element. Each finished burst also tells the graphics level how fast it ran. */
export const playBurst = (element: HTMLElement | null, options: BurstOptions = {}): Burst => {
  try {
    const {
      caps = graphics().caps,
      count = 90,
      win = globalThis.window,
      doc = globalThis.document,
    } = options;
    const particles = burstCount(count, caps);
    const canPlay =
      element?.isConnected &&
      caps.motion &&
      particles > 0 &&
      typeof win?.requestAnimationFrame === 'function' &&
      typeof doc?.createElement === 'function';
    // The filled-in values come after the spread, because startBurst relies on `caps`, `win` and
    // `doc` being there.
    return canPlay ? startBurst(element, particles, { ...options, caps, win, doc }) : unplayed();
  } catch {
    // An error while setting up counts as a burst that wasn't played, so the caller gets the same
    // kind of answer.
    return unplayed();
  }
};
