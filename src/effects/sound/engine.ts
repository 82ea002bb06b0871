/**
 * Everything that sounds, outside the dominoes game, goes through this one engine: one audio context, one
 * chain of volume, compressor and limiter. Nothing here throws; without audio the app is silent.
 */
import { installAudioUnlock } from './audioContext';
import { fetchAtFirstGesture } from './recordings';

export {
  audioContext,
  audioReady,
  installAudioUnlock,
  resumeContext,
  wakeAudio,
  whenAudioRuns,
  whenRunning,
} from './audioContext';
export { audioLevel, capsMotionOff } from './audioLevel';
export {
  clipBuffer,
  clipVolume,
  hasClip,
  playBuffer,
  playClipAt,
  playCustomClip,
  setClipVolume,
  setCustomClip,
} from './clips';
export { lockMaster, noiseHit, toneHit } from './lockVoices';
export {
  createMasterChain,
  masterChain,
  SHAPER_TRIM,
  SOFT_CLIP_KNEE,
  softClip,
  softClipCurve,
  soundOut,
} from './masterChain';
export { decodeBuzz, decodeThunder, fetchBuzz, fetchThunder, unlockSfx } from './recordings';
export { createReverb, makeReverbImpulse, reverbSend } from './reverb';
export {
  lockSoundOn,
  onVolumeChange,
  setLockSound,
  setUiSounds,
  setVolume,
  uiSoundsOn,
  volume,
  volumeGain,
} from './soundSettings';
export { noiseBuffer } from './voice';
export { createVoiceKit, soundRecipe } from './voiceKit';

installAudioUnlock();
fetchAtFirstGesture();
