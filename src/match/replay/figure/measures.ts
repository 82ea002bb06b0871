/** A figure's measures in px at scale 1; its body box is 32 by 40 units. */
export const BODY = { width: 26, height: 33 };
export const BODY_UNIT = BODY.width / 32;
export const HEAD = 24;
/** From the top of the head to the top of the body box. */
export const NECK = 17;
/** From the ground to the middle of the face. */
export const FACE = BODY.height + NECK - HEAD / 2;
