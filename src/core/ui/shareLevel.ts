import type { Level } from './Level';

/** How many percent there are of what there should be -> level; the highest step comes first. */
const STEPS = [
  [90, 'ok'],
  [60, 'warn'],
] as const;

export const shareLevel = (percent: number): Level =>
  STEPS.find(([from]) => percent >= from)?.[1] ?? 'bad';
