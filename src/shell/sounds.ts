import { afterPaint } from '../core/loading/afterPaint';
import { installUiSounds } from '../core/look/uiSounds';
import { playUiSound } from '../effects/sound/recipes';

/** What the start needs of the sound engine, fetched as one. */
export { syncCustomSounds } from '../effects/sound/customSounds';

export const installClickSounds = (): void =>
  void installUiSounds(document, sound => afterPaint(() => playUiSound(sound)));
