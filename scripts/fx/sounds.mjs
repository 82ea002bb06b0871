/** Builds the two recordings sample by sample: numbers from -1 to 1 at RATE a second. */
export const RATE = 44100;

const TURN = Math.PI * 2;

/** Repeatable white noise. */
const createNoise = seed => {
  let state = seed >>> 0;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 31 - 1;
  };
};

/** One-pole filters; `hertz` is a number or a function of the sample's time. */
const lowPass = (samples, hertz) => {
  const cutoff = typeof hertz === 'function' ? hertz : () => hertz;
  let value = 0;
  return samples.map((sample, place) => {
    value += (1 - Math.exp((-TURN * cutoff(place / RATE)) / RATE)) * (sample - value);
    return value;
  });
};
const highPass = (samples, hertz) => {
  const low = lowPass(samples, hertz);
  return samples.map((sample, place) => sample - low[place]);
};

const make = (seconds, sampleAt) =>
  Float64Array.from({ length: Math.round(seconds * RATE) }, (_, place) => sampleAt(place / RATE));

const noise = (seconds, seed) => {
  const next = createNoise(seed);
  return make(seconds, () => next());
};

const mix = (...layers) =>
  layers[0].map((_, place) => layers.reduce((sum, layer) => sum + (layer[place] ?? 0), 0));

const scaleTo = (samples, peak) => {
  const loudest = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  return samples.map(sample => (sample / loudest) * peak);
};

/**
 * An electric hum. The app loops it from 0.04 s to 0.04 s before its end, so the sound repeats after exactly
 * that long: the loop has no seam to hear, wherever it starts.
 */
const HUM = { seconds: 2.48, loop: 2.4 };

export const makeHum = () => {
  const { seconds, loop } = HUM;
  // Whole numbers of waves fit into the loop.
  const mains = 50;
  const partials = [
    [1, 0.5],
    [2, 1],
    [3, 0.28],
    [4, 0.5],
    [6, 0.34],
    [8, 0.2],
    [10, 0.17],
    [14, 0.1],
    [20, 0.07],
    [26, 0.05],
  ];
  const breath = t =>
    1 + 0.12 * Math.sin((TURN * 2 * t) / loop) + 0.06 * Math.sin((TURN * 5 * t) / loop);
  const tone = make(seconds, t =>
    partials.reduce(
      (sum, [times, part]) => sum + part * Math.sin(TURN * mains * times * t + times),
      0,
    ),
  ).map((sample, place) => sample * breath(place / RATE));
  // Three turns let the filters settle, so that the last one repeats without a step.
  const once = noise(loop, 5);
  const turns = Float64Array.from(
    { length: once.length * 3 },
    (_, place) => once[place % once.length],
  );
  const settled = highPass(lowPass(turns, 5200), 1500).slice(once.length * 2);
  const fizz = make(seconds, t => {
    const gate = Math.max(0, Math.sin(TURN * mains * 2 * t)) ** 6;
    return settled[Math.round(t * RATE) % once.length] * gate * 1.5;
  });
  return scaleTo(mix(tone, fizz), 0.72);
};

/** A near strike: a tearing crack, its echoes, and a rumble that rolls away. */
export const makeThunder = () => {
  const seconds = 3;
  const after = (t, start) => Math.max(0, t - start);
  const crack = highPass(noise(seconds, 11), 900).map((sample, place) => {
    const t = place / RATE;
    return sample * Math.min(1, t / 0.0015) * (Math.exp(-t / 0.035) + 0.3 * Math.exp(-t / 0.16));
  });
  const tears = [0.05, 0.085, 0.14, 0.21, 0.3, 0.42];
  const tearing = highPass(lowPass(noise(seconds, 23), 5200), 420).map((sample, place) => {
    const t = place / RATE;
    return tears.reduce(
      (sum, start, tear) =>
        t < start ? sum : sum + sample * 0.85 ** tear * Math.exp(-after(t, start) / 0.045),
      0,
    );
  });
  const rolls = [0, 0.32, 0.75, 1.2];
  const rumble = lowPass(
    lowPass(noise(seconds, 37), t => 900 * Math.exp(-t / 0.5) + 90),
    t => 700 * Math.exp(-t / 0.6) + 80,
  ).map((sample, place) => {
    const t = place / RATE;
    const swell = rolls.reduce(
      (sum, start, roll) =>
        sum +
        (t < start
          ? 0
          : 0.72 ** roll * Math.min(1, after(t, start) / 0.05) * Math.exp(-after(t, start) / 0.55)),
      0,
    );
    return sample * swell * 9;
  });
  const boom = make(seconds, t => {
    const hertz = 34 + 60 * Math.exp(-t / 0.09);
    return 0.8 * Math.sin(TURN * hertz * t) * Math.min(1, t / 0.006) * Math.exp(-t / 0.38);
  });
  const end = place => Math.min(1, (seconds - place / RATE) / 0.5);
  const sum = mix(crack, tearing, rumble, boom).map(
    (sample, place) => Math.tanh(sample) * end(place),
  );
  return scaleTo(sum, 0.7);
};

/** Plain samples of 16 bits, one channel. */
export const toPcm = samples =>
  Buffer.from(
    Int16Array.from(samples, sample => Math.round(Math.min(1, Math.max(-1, sample)) * 32767))
      .buffer,
  );
