/** The moments of the scene, in ms from its start. */
export const T = { strike: 200, open: 620, slam: 1380, hit: 1500, end: 1960 } as const;

export const clamp01 = (x: number): number => Math.min(1, Math.max(0, x));
export const easeOutCubic = (x: number): number => 1 - (1 - clamp01(x)) ** 3;
export const easeInCubic = (x: number): number => clamp01(x) ** 3;
/** Shoots past its goal a little and settles. */
export const easeOutBack = (x: number): number => {
  const left = clamp01(x) - 1;
  return 1 + 2.5 * left ** 3 + 1.5 * left ** 2;
};

/** The measures that the curves depend on. */
export interface Stretch {
  readonly scale: number;
  readonly maxGap: number;
  readonly lite: boolean;
}

/** A blow that dies away: 1 at `from`, e times less every `fade` ms, nothing before. */
const blow = (t: number, from: number, fade: number): number =>
  t < from ? 0 : Math.exp(-(t - from) / fade);

const openness = (t: number): number => {
  if (t < T.strike) return 0;
  if (t < T.open) return easeOutBack((t - T.strike) / 420);
  if (t < T.slam) return 1 + 0.045 * Math.sin((t - T.open) / 95);
  if (t < T.hit) return 1 - easeInCubic((t - T.slam) / 120);
  return 0;
};

/** Px between each half and the seam. After the hit the halves ring. */
export const gapAt = ({ scale, maxGap }: Stretch, t: number): number => {
  const ring = 3.2 * scale * blow(t, T.hit, 65) * Math.sin((t - T.hit) / 13);
  return Math.max(0, openness(t) * maxGap + ring);
};

export const openAt = (stretch: Stretch, t: number): number =>
  Math.min(1.2, gapAt(stretch, t) / stretch.maxGap);

/**
 * The open card strains: it rises until the halves let go, and all is spent when they meet. What glows,
 * swells and flies in the open card goes by it.
 */
export const strainAt = (t: number): number =>
  t < T.slam
    ? clamp01((t - T.open) / (T.slam - T.open)) ** 1.6
    : 1 - easeInCubic((t - T.slam) / (T.hit - T.slam));

/** The size of the whole scene: it swells as the card strains, and gives under the blow. */
export const swellAt = (t: number): number => 1 + 0.02 * strainAt(t) - 0.014 * blow(t, T.hit, 70);

/** How far a half has moved (px) and turned about the middle of its outer edge. */
export const poseAt = (
  stretch: Stretch & { readonly h: number },
  side: -1 | 1,
  t: number,
): { x: number; y: number; degrees: number } => {
  const open = openAt(stretch, t);
  const tilt = 1.6 * open + 0.35 * Math.sin(t / 150) * clamp01(open);
  return { x: side * gapAt(stretch, t), y: -side * open * stretch.h * 0.012, degrees: side * tilt };
};

/** How brightly the energy between the halves burns. */
export const coreAt = (t: number): number => {
  if (t < 190) return 0;
  if (t < 360) return clamp01((t - 190) / 160);
  return t < T.hit ? 1 : clamp01(1 - (t - T.hit) / 380);
};

export const crackFadeAt = (t: number): number =>
  clamp01(t < 1540 ? (t - 30) / 170 : (T.end - t) / 420);

/** Px by which the view shakes. Little is enough: every bright edge that trembles flickers. */
export const shakeAt = ({ scale, lite }: Stretch, t: number): number => {
  const tremble = t < T.strike ? 0.35 * easeOutCubic(t / T.strike) : 0;
  const blows =
    4.5 * blow(t, T.strike, 150) + 5.5 * blow(t, T.hit, 110) + 1.5 * blow(t, T.slam, 80) + tremble;
  return blows * scale * (lite ? 0.7 : 1);
};

/** The two blows light up the card. The light dies slowly: what flickers over a large area is unsafe. */
export const flashAt = (t: number): number =>
  Math.max(0.9 * blow(t, T.strike, 130), 0.6 * blow(t, T.hit, 130));

/** 1 until the hit, then the halves' glow dies away. */
export const afterglowAt = (t: number): number => (t < T.hit ? 1 : clamp01(1 - (t - T.hit) / 420));
