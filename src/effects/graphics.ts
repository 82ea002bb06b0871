import type { KeyValueStore } from '../core/device/deviceStorage';
import { isYounger } from '../domain/base/time';
import { detectDevice, mediaMatches, REDUCED_MOTION } from './device';
import {
  capsFor,
  chooseGfxLevel,
  type DeviceInfo,
  detectGfxLevel,
  GFX_MODES,
  type GraphicsCaps,
  type GraphicsLevel,
  type GraphicsMode,
  isGraphicsLevel,
  lowerGfxLevel,
} from './graphicsLevels';
import { quietly } from './quietly';
import './graphics.css';

export { detectDevice } from './device';
export * from './graphicsLevels';

/** Raised on the window after the page's look has followed a change, with {preset, mode}. */
export const GFX_EVENT = 'trovalo:gfx';

const MODE_KEY = 'zq_gfx';
const DOWNGRADE_KEY = 'zq_gfx_auto';
const DOWNGRADE_MS = 30 * 24 * 3600 * 1000;

/** Frames per second of a burst: from GOOD on all is well, below POOR it counts against the level. */
const GOOD_FPS = 50;
const POOR_FPS = 38;
const POOR_BURSTS = 2;

export interface GraphicsState {
  readonly mode: GraphicsMode;
  /** The level in force. */
  readonly preset: GraphicsLevel;
  /** The level that the device probe gives. */
  readonly detected: GraphicsLevel;
  readonly reducedMotion: boolean;
  readonly caps: GraphicsCaps;
}

/** Storage can be switched off altogether; then nothing is remembered. */
const onStore = <T>(use: (store: KeyValueStore) => T, store?: KeyValueStore): T | undefined =>
  quietly(() => use(store ?? localStorage));

const storedMode = (store?: KeyValueStore): GraphicsMode => {
  const stored = onStore(s => s.getItem(MODE_KEY), store);
  return GFX_MODES.find(mode => mode === stored) ?? 'auto';
};

/** The level that slow bursts led to, for 30 days. */
export const storedDowngrade = (now = Date.now(), store?: KeyValueStore): GraphicsLevel | null =>
  onStore(s => {
    const { p, t } = JSON.parse(s.getItem(DOWNGRADE_KEY) ?? 'null') ?? {};
    return isGraphicsLevel(p) && isYounger(Number(t) || 0, DOWNGRADE_MS, now) ? p : null;
  }, store) ?? null;

const readState = (
  info: DeviceInfo = detectDevice(),
  now = Date.now(),
  store?: KeyValueStore,
): GraphicsState => {
  const mode = storedMode(store);
  const preset = chooseGfxLevel(mode, info, mode === 'auto' ? storedDowngrade(now, store) : null);
  const reducedMotion = info.reducedMotion === true;
  return Object.freeze({
    mode,
    preset,
    detected: detectGfxLevel(info),
    reducedMotion,
    caps: capsFor(preset, { reducedMotion }),
  });
};

let current: GraphicsState | undefined;
let poorBursts = 0;
const listeners = new Set<(state: GraphicsState) => void>();

export const graphics = (): GraphicsState => {
  current ??= readState();
  return current;
};

/** Writes the level onto the root element, where the style sheets and the games read it. */
export const applyGraphics = (
  state: GraphicsState = graphics(),
  root: HTMLElement | null = typeof document === 'undefined' ? null : document.documentElement,
): void => {
  if (!root) return;
  const { mode, preset, caps } = state;
  try {
    root.setAttribute('data-gfx', preset);
    root.setAttribute('data-gfx-mode', mode);
    root.setAttribute('data-motion', caps.motion ? 'on' : 'off');
    root.style.setProperty('--gfx-glow', String(caps.glow));
    root.style.setProperty('--gfx-blur', `${caps.blur}px`);
    root.style.setProperty('--gfx-ambient', caps.ambient ? '1' : '0');
  } catch {
    // The page then keeps its usual look.
  }
  try {
    window.dispatchEvent(new CustomEvent(GFX_EVENT, { detail: { preset, mode } }));
  } catch {
    // A listener's fault is its own.
  }
};

export const refreshGraphics = (
  info?: DeviceInfo,
  now?: number,
  store?: KeyValueStore,
): GraphicsState => {
  const state = readState(info, now, store);
  current = state;
  applyGraphics(state);
  for (const listener of [...listeners]) {
    try {
      listener(state);
    } catch {
      // The others still hear of it.
    }
  }
  return state;
};

export const onGraphicsChange = (listener: (state: GraphicsState) => void): (() => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

/** The first step of every start, before anything is drawn. */
export const initGraphics = (): GraphicsState => {
  try {
    window.matchMedia(REDUCED_MOTION).addEventListener('change', () => refreshGraphics());
  } catch {
    // Without media queries the wish can't change either.
  }
  return refreshGraphics();
};

/** A chosen mode also forgets what slow bursts had led to. */
export const setGraphicsMode = (mode: GraphicsMode, store?: KeyValueStore): boolean => {
  if (!GFX_MODES.includes(mode)) return false;
  onStore(s => s.setItem(MODE_KEY, mode), store);
  onStore(s => s.removeItem(DOWNGRADE_KEY), store);
  poorBursts = 0;
  refreshGraphics(undefined, undefined, store);
  return true;
};

/**
 * Hears the frame rate of each finished burst. In automatic mode the second poor one lowers the level by
 * a step for 30 days, unless a good one came between; answers the new level then.
 */
export const reportFps = (
  fps: number,
  info?: DeviceInfo,
  now = Date.now(),
  store?: KeyValueStore,
): GraphicsLevel | null => {
  if (!Number.isFinite(fps) || fps <= 0) return null;
  const { mode, preset } = graphics();
  if (mode !== 'auto') return null;
  if (fps >= GOOD_FPS) poorBursts = 0;
  if (fps >= POOR_FPS) return null;
  poorBursts += 1;
  if (poorBursts < POOR_BURSTS || preset === 'low') return null;
  poorBursts = 0;
  const lower = lowerGfxLevel(preset);
  onStore(s => s.setItem(DOWNGRADE_KEY, JSON.stringify({ p: lower, t: now })), store);
  refreshGraphics(info, now, store);
  return lower;
};

export const reducedMotionActive = (): boolean =>
  mediaMatches(REDUCED_MOTION) ||
  (typeof document !== 'undefined' &&
    document.documentElement?.getAttribute('data-motion') === 'off');
