/** What only moves under a pointer, fetched as one. */
export { createCharge } from './charge';
export { levelCard, tiltCard } from './tilt';
