import carry from './hand/carry.webp?inline';
import press from './hand/press.webp?inline';

/**
 * The hand that slams the winning tile: `scripts/hand.mjs` draws it. Drawn `w` by `h` pixels big, it
 * holds the upright tile in the box `tile`.
 */
export const DominoHandImg = {
  carry,
  press,
  w: 246.7,
  h: 404,
  tile: { x: 95.333, y: 6.573, w: 56, h: 108.1 },
};
