/** The sounds of the app, ready to play. Loading them starts the engine and gives the lock its voice. */
import { connectLockSounds } from '../lockSounds';
import { whenUnlocked } from './audioContext';
import { hasClip, playClipAt } from './clips';
import './engine';
import { playEventSound, playUiSound } from './eventSounds';
import { playLockInSound } from './lockInSound';
import { hushLock } from './lockVoices';
import { unlockSfx } from './recordings';
import { lockSoundOn } from './soundSettings';
import { vibrate } from './vibrate';

export { playEventSound, playUiSound, SOUND_THROTTLE_MS } from './eventSounds';
export { playGoalSound } from './goalSounds';
export { playLockInSound } from './lockInSound';
export { playPassSound, playShotSound } from './replaySounds';
export { resetResultSounds, resultSoundOnce } from './resultSounds';
export { EVENT_SOUNDS, SOUND_RECIPES, UI_SOUNDS } from './soundRecipes';

/** Only the owner's clip: nothing is built in for a match that nobody predicted. */
export const playMissedSound = (): boolean =>
  lockSoundOn() &&
  hasClip('missed') &&
  unlockSfx() !== null &&
  whenUnlocked(ctx => playClipAt('missed', ctx.currentTime + 0.02));

connectLockSounds({
  isOn: lockSoundOn,
  unlock: unlockSfx,
  tick: () => playUiSound('tap'),
  seal: () => playEventSound('lock'),
  scene: playLockInSound,
  hush: hushLock,
  vibrate,
});
