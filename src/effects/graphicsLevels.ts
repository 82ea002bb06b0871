/** How much the app draws, in rising order. */
export const GFX_LEVELS = ['low', 'medium', 'high'] as const;
export type GraphicsLevel = (typeof GFX_LEVELS)[number];

/** What a person can choose, in the order that Settings shows. */
export const GFX_MODES = ['auto', 'high', 'medium', 'low'] as const;
export type GraphicsMode = (typeof GFX_MODES)[number];

/** What the level in force allows; every effect reads this. */
export interface GraphicsCaps {
  readonly preset: GraphicsLevel;
  readonly motion: boolean;
  readonly ambient: boolean;
  /** Strength of glows, 0 to 1. */
  readonly glow: number;
  /** Backdrop blur in px. */
  readonly blur: number;
  /** Steps of holographic card shine. */
  readonly holo: number;
  /** Steps of card tilt; it also needs `motion`. */
  readonly tilt: number;
  /** Share of burst particles, 0 to 1. */
  readonly particles: number;
  /** Richness of the moment of locking, 0 to 3. */
  readonly scene: number;
  readonly shadows: number;
  /** Highest device pixel ratio of effect canvases. */
  readonly dpr: number;
  readonly audio: number;
}

const ON = { motion: true, ambient: true };

export const GFX_PRESETS: Readonly<Record<GraphicsLevel, GraphicsCaps>> = Object.freeze({
  high: Object.freeze({
    preset: 'high',
    ...ON,
    glow: 1,
    blur: 18,
    holo: 2,
    tilt: 2,
    particles: 1,
    scene: 3,
    shadows: 3,
    dpr: 3,
    audio: 3,
  }),
  medium: Object.freeze({
    preset: 'medium',
    ...ON,
    glow: 0.65,
    blur: 12,
    holo: 1,
    tilt: 1,
    particles: 0.5,
    scene: 2,
    shadows: 2,
    dpr: 2,
    audio: 2,
  }),
  low: Object.freeze({
    preset: 'low',
    motion: true,
    ambient: false,
    glow: 0.3,
    blur: 0,
    holo: 0,
    tilt: 0,
    particles: 0,
    scene: 1,
    shadows: 1,
    dpr: 1.5,
    audio: 1,
  }),
});

const STILL = { motion: false, ambient: false, tilt: 0, scene: 0, particles: 0 };

export const isGraphicsLevel = (value: unknown): value is GraphicsLevel =>
  GFX_LEVELS.some(level => level === value);

/** The level's capabilities; a wish for less motion switches movement off on every level. */
export const capsFor = (
  level: GraphicsLevel,
  { reducedMotion = false }: { reducedMotion?: boolean } = {},
): GraphicsCaps => {
  const caps = GFX_PRESETS[level] ?? GFX_PRESETS.medium;
  return reducedMotion ? Object.freeze({ ...caps, ...STILL }) : caps;
};

export const lowerGfxLevel = (level: GraphicsLevel): GraphicsLevel =>
  GFX_LEVELS[GFX_LEVELS.indexOf(level) - 1] ?? 'low';

/** What the browser says about the device. */
export interface DeviceInfo {
  /** GB of memory, where the browser says it. */
  memory?: number;
  /** Logical processors, 0 when unknown. */
  cores?: number;
  saveData?: boolean;
  reducedMotion?: boolean;
  ios?: boolean;
  touch?: boolean;
}

/** From how many GB or cores a device reaches level 2 (high) and level 1 (medium). */
const MEMORY_STEPS = [8, 4] as const;
const CORE_STEPS = {
  ios: [6, 4],
  /** Phones throttle under load, so cores alone never make them high. */
  touch: [Number.POSITIVE_INFINITY, 6],
  other: [8, 4],
} as const;

const stepOf = (value: number, [high, medium]: readonly [number, number]): number =>
  value >= high ? 2 : value >= medium ? 1 : 0;

const coreKind = ({ ios, touch }: DeviceInfo): keyof typeof CORE_STEPS =>
  ios ? 'ios' : touch ? 'touch' : 'other';

export const detectGfxLevel = (info: DeviceInfo): GraphicsLevel => {
  const { memory = 0, cores = 0, saveData, reducedMotion } = info;
  if (saveData || reducedMotion) return 'low';
  let step = 1;
  if (memory > 0) step = stepOf(memory, MEMORY_STEPS);
  else if (cores > 0) step = stepOf(cores, CORE_STEPS[coreKind(info)]);
  if (cores > 0 && cores <= 2) step = 0;
  else if (cores > 0 && cores <= 4) step = Math.min(step, 1);
  return GFX_LEVELS[step] ?? 'medium';
};

/** A chosen level holds whatever the device; automatic takes the probe's, or a stored lower one. */
export const chooseGfxLevel = (
  mode: GraphicsMode,
  info: DeviceInfo,
  downgrade: GraphicsLevel | null = null,
): GraphicsLevel => {
  if (isGraphicsLevel(mode)) return mode;
  const detected = detectGfxLevel(info);
  return isGraphicsLevel(downgrade) && GFX_LEVELS.indexOf(downgrade) < GFX_LEVELS.indexOf(detected)
    ? downgrade
    : detected;
};
