/*
 * Proves which sounds controls and settled predictions get, and that the level functions keep the
 * output in bounds. Nothing is played: the first proof gathers the names of sounds in text and
 * compares it, and the second feeds numbers to the volume curve and the limiter. The result sounds
 * remember which matches they have seen, so that memory is reset around the trial.
 */
import { uiSoundFor } from '../../../core/look/uiSounds';
import { SHAPER_TRIM, softClip } from '../../../effects/sound/masterChain';
import { resetResultSounds, resultSoundOnce } from '../../../effects/sound/resultSounds';
import { volumeGain } from '../../../effects/sound/soundSettings';
import { fail, feature, pass } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';

/* ---- Clicks, and picks that settle ---- */

const CONTROLS =
  '<button class="pick"></button><a class="bn-item"></a><button class="btn"></button><button class="btn" disabled></button><div class="mcard-foot"><button class="btn"></button></div><div class="games-page"><button class="btn"></button></div>';
/**
 * One place for each of the six controls, in document order. join writes null and undefined as
 * nothing, so the three silent controls leave empty places after "tap".
 */
const WANTED = 'pick,tab,tap,,,';

const soundsOfControls = (): string => {
  // The content of a template stays outside the page, so these buttons are never shown or clicked.
  const { content } = Object.assign(document.createElement('template'), { innerHTML: CONTROLS });
  return Array.from(content.querySelectorAll('a, button'), control => uiSoundFor(control)).join();
};

const chimesOfResults = (): string[] => {
  const chimes: string[] = [];
  const look = (id: number, state: string | null, wasFinished: boolean) =>
    resultSoundOnce(id, state, wasFinished, kind => chimes.push(kind));
  // Emptied first so that an earlier run cannot keep 9001 quiet, and again at the end so that the
  // made-up ids are not left behind.
  resetResultSounds();
  // 9001 is seen unfinished, then settles and may chime once; its repeat must stay quiet. 9002 is
  // finished at first sight and must not chime. That leaves a single 'correct'.
  look(9001, null, false);
  look(9001, 'correct', true);
  look(9001, 'correct', true);
  look(9002, 'wrong', true);
  resetResultSounds();
  return chimes;
};

const proveSounds = (): CheckAnswer => {
  const sounds = soundsOfControls();
  const chimes = chimesOfResults().join();
  return sounds === WANTED && chimes === 'correct'
    ? pass(
        'pick / tab / tap, silent for the disabled button, the Lock button and Games; a match seen unfinished chimes once when it settles, a match that was already finished when seen stays quiet',
      )
    : fail(`sounds came out as "${sounds}" (wanted ${WANTED}), settle chimes ${chimes || 'none'}`);
};

/* ---- The way out ---- */

/** How much the speaker's own filters may add. */
const OVERSHOOT = 1.06;

const proveLevels = (): CheckAnswer => {
  const ceiling = softClip(5);
  // A million represents a signal far beyond any normal level. After the trim and a 6% overshoot
  // it must stay below 1, so this value has to be under about 0.943.
  const loudest = softClip(1_000_000) * SHAPER_TRIM;
  const isRight =
    Math.abs(volumeGain(80) - 1) < 1e-9 &&
    volumeGain(0) === 0 &&
    volumeGain(100) > 1 &&
    softClip(0.5) === 0.5 &&
    ceiling < 0.95 &&
    softClip(-5) === -ceiling &&
    SHAPER_TRIM < 1 &&
    loudest * OVERSHOOT < 1;
  return isRight
    ? pass(
        `volume 80 = unchanged, 0 = silent; quiet sounds pass untouched; the loudest possible signal is held to ${loudest.toFixed(2)} (even a 6% overshoot stays under 1.0)`,
      )
    : fail(
        `80 -> ${volumeGain(80)}, 0 -> ${volumeGain(0)}, soft limiter ceiling ${ceiling}, trim ${SHAPER_TRIM}, loudest ${loudest.toFixed(3)}`,
      );
};

export default [
  feature({
    id: 'uiSounds',
    label:
      'Interface sounds: a pick, a tab and a button each have their own sound; disabled buttons, the Lock button and the Games area stay silent; a prediction that settles chimes once',
    run: proveSounds,
  }),
  feature({
    id: 'soundLevels',
    label:
      'Sound output: the master volume curve, the soft limiter and the final trim keep every sound, even all at once at full volume, below the point where a speaker clicks',
    run: proveLevels,
  }),
] satisfies SystemCheckDef[];
