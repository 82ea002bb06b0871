import look from '../look/finale.css?inline';
import { addSheet } from '../look/injectStyles';

/** What is only seen at the end, in a file of its own. */

addSheet('dm-css-finale', look);

export { startConfetti } from './confetti';
export { startSlam } from './slam';
export { startTally } from './tally';
