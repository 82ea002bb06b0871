import type { Level } from './Level';

/** Percent of what should be there -> level; the highest step comes first. */
const STEPS = [
  [90, 'ok'],
  [60, 'warn'],
] as const;

export const shareLevel = (percent: number): Level =>
  STEPS.find(([from]) => percent >= from)?.[1] ?? 'bad';
