/** What is only seen at the end, in a file of its own. */
export { startConfetti } from './confetti';
export { startSlam } from './slam';
export { startTally } from './tally';
