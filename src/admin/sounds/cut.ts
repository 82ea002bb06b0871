import { SOUND_MAX_SECONDS } from '../../domain/app/soundMeta';

/** The part of a recording that is kept, in seconds. */
export interface Cut {
  start: number;
  end: number;
}

/** If the ends come closer than this, the other one is pushed ahead, by this much. */
const LEAST = 0.1;
const PUSHED = 0.5;

export const firstCut = (length: number): Cut => ({
  start: 0,
  end: Math.min(length, SOUND_MAX_SECONDS),
});

export const moveStart = ({ end }: Cut, start: number, length: number): Cut => {
  if (end <= start + LEAST) return { start, end: Math.min(length, start + PUSHED) };
  return { start, end: Math.min(end, start + SOUND_MAX_SECONDS) };
};

export const moveEnd = ({ start }: Cut, end: number): Cut => ({
  start: end <= start + LEAST ? Math.max(0, end - PUSHED) : start,
  end: Math.min(end, start + SOUND_MAX_SECONDS),
});

export const CUT_STEP = 0.05;
/** How many seconds the wave shows while somebody cuts to a tenth of a second. */
const CLOSE_UP = 12;

/** The part around a moment; the moment stays at the same place in the wave as in the whole recording. */
export const closeUp = (moment: number, length: number): Cut => {
  const span = Math.min(length, CLOSE_UP);
  // In whole steps of the slider, as its steps are counted from there.
  const start = Math.floor((moment * (1 - span / length)) / CUT_STEP) * CUT_STEP;
  return { start, end: start + span };
};

export const cutLength = ({ start, end }: Cut): number => Math.max(0, end - start);
