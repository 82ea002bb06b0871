import { peakOf } from '../../effects/sound/wavClip';

/** How many bars wide the picture of a recording is; each takes four units of the drawing. */
const BARS = 88;
const STEP = 4;
const BAR = 2.6;

export const WAVE_BOX = { width: BARS * STEP, height: 100 } as const;

/** The bars as a path: the loudest moment of all reaches from top to bottom. */
export const wavePath = (samples: Float32Array): string => {
  const size = samples.length / BARS;
  const peaks = Array.from({ length: BARS }, (_, bar) =>
    peakOf(samples.subarray(Math.floor(bar * size), Math.ceil((bar + 1) * size))),
  );
  const loudest = Math.max(...peaks, Number.EPSILON);
  return peaks
    .map((peak, bar) => {
      const height = Math.max(2, (peak / loudest) * WAVE_BOX.height).toFixed(1);
      const top = ((WAVE_BOX.height - Number(height)) / 2).toFixed(1);
      return `M${bar * STEP} ${top}h${BAR}v${height}h-${BAR}z`;
    })
    .join('');
};
