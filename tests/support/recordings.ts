import { encodeWav } from '../../src/effects/sound/wavClip';

const RATE = 8000;

/** A recording that gets louder and softer again in each of its seconds. */
export const wavOf = (seconds: number): Buffer => {
  const samples = Float32Array.from({ length: seconds * RATE }, (_, place) => {
    const swell = Math.sin((Math.PI * (place % RATE)) / RATE) ** 2;
    return swell * (0.3 + (0.6 * place) / (seconds * RATE)) * Math.sin(place * 0.35);
  });
  return Buffer.from(encodeWav(samples, RATE).split(',')[1]!, 'base64');
};
