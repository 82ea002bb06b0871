/** The lock-in scene. Loaded when a first pick is made, never at the start. */
import { lockSounds } from '../lockSounds';
import { warmTextures } from './textures';

export { FX_BOLT_URL } from '../fxAssets';
export { playShatter } from './player';
export { canShatter, createShatter, isLite } from './shatter';
export { T } from './timeline';

export const unlockSfx = (): unknown => lockSounds().unlock();

warmTextures();
