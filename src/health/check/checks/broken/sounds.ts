/*
 * Lists deliberately wrong replacements for the rules on which control makes a sound, when a
 * result is heard and how loud it all is.
 */
import * as uiSounds from '../../../../core/look/uiSounds';
import * as masterChain from '../../../../effects/sound/masterChain';
import * as resultSounds from '../../../../effects/sound/resultSounds';
import * as soundSettings from '../../../../effects/sound/soundSettings';
import { broken } from '../../broken';

const { uiSoundFor } = uiSounds;
const { resultSoundOnce } = resultSounds;

/**
 * The chiming case first reports a null state and then the real one, so a result that was already
 * there looks like a change. The wrong volumeGain turns 0 into 0.2 and 100 into 1.2.
 */
export default [
  broken('uiSounds', 'every button clicks', uiSounds, 'uiSoundFor', control =>
    (control as Element).matches('.btn') ? 'tap' : uiSoundFor(control),
  ),
  broken(
    'uiSounds',
    'old results chime',
    resultSounds,
    'resultSoundOnce',
    (id, state, _, play) =>
      resultSoundOnce(id, null, false, play) ?? resultSoundOnce(id, state, false, play),
  ),
  broken('soundLevels', 'nothing is held back', masterChain, 'softClip', sample => sample),
  broken('soundLevels', 'there is no room left', masterChain, 'SHAPER_TRIM', 1),
  broken(
    'soundLevels',
    'silence is heard',
    soundSettings,
    'volumeGain',
    value => (value + 20) / 100,
  ),
];
