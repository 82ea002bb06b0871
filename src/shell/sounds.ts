/** What the start needs of the sound engine, fetched as one. */
export { syncCustomSounds } from '../effects/sound/customSounds';
export { playUiSound } from '../effects/sound/recipes';
