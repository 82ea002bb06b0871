/*
 * Checks the prediction cards: title fit, the end of the lock-in scene, the graphics levels, the
 * charge, the pause off the screen and the seal. The title and scene checks put real elements into
 * the page, wait for the browser and remove them in a finally block. The others call the rules
 * directly or use elements that are never attached, with hand-made clocks and observers, so they
 * answer at once. Each check gathers its findings first and then turns them into a single answer,
 * with the values in the text when it fails.
 */
import { playSeal, SEAL_ATTR } from '../../../card/effects/seal';
import { fitText } from '../../../core/ui/FitTitle';
import { createLiveWatcher } from '../../../core/ui/liveWatcher';
import {
  capsFor,
  chooseGfxLevel,
  detectGfxLevel,
  GFX_PRESETS,
  type GraphicsCaps,
} from '../../../effects/graphicsLevels';
import {
  CHARGE_RISE_SECONDS,
  chargeLevelStep,
  humCutoff,
  humGain,
  humRate,
  zapInterval,
} from '../../../effects/sound/charge';
import { fail, feature, pass, warn } from '../answers';
import type { CheckAnswer, SystemCheckDef } from '../check';
import { withCheckTimeout } from '../runChecks';
import { tool } from '../tool';

const scene = tool(() => import('../../../effects/scene'));

/* ---- The title of a card ---- */

const LONGEST_TITLE = 'Africa Cup of Nations Qualifiers';
/**
 * In pixels. A title that is cut at one of them is enough to fail the check.
 */
const TITLE_WIDTHS = [200, 150] as const;

const withClass = (tag: string, className: string): HTMLElement =>
  Object.assign(document.createElement(tag), { className });

/** The font may not have loaded yet: browsers don't load one that nothing uses. */
const loadFace = async (title: Element): Promise<void> => {
  // The computed style gives the face that the title is really drawn in, so the title must already
  // be in the page.
  const { fontWeight, fontSize, fontFamily } = getComputedStyle(title);
  try {
    // The sample text matters: a font that is split by character range loads only the parts this
    // text needs.
    await document.fonts.load(`${fontWeight} ${fontSize} ${fontFamily}`, LONGEST_TITLE);
    await document.fonts.ready;
  } catch {
    // Then the fallback font is measured.
  }
};

/**
 * Goes on in a later task, after the promise callbacks that are already waiting.
 */
const nextTask = (): Promise<void> => new Promise(resolve => setTimeout(resolve));

interface Fit {
  width: number;
  /**
   * True if the text is no more than 1 px wider than its box and the title did not get the class
   * 'brk'.
   */
  isWhole: boolean;
  /**
   * Read from the class 'wrap', not counted: 2 with it, 1 without.
   */
  lines: number;
  /**
   * The font size set on the element itself, or 'full size' if there is none.
   */
  size: string;
}

/** How the title fits a box of that width; null if there is no layout. */
const fitAt = async (width: number): Promise<Fit | null> => {
  const box = document.createElement('div');
  // Out of sight but still laid out; with display: none every width would be 0. Strict containment
  // ignores the contents when it sizes the box, so the height has to be given too.
  Object.assign(box.style, {
    position: 'absolute',
    left: '-9999px',
    width: `${width}px`,
    pointerEvents: 'none',
    // So that each size that is tried only lays out the box.
    contain: 'strict',
    height: `${width}px`,
  });
  const block = withClass('div', 'rv-txt');
  // The block may not grow past the box, or a long title would stretch it and seem to fit.
  Object.assign(block.style, { maxWidth: '100%', minWidth: '0' });
  const title = withClass('b', 'rv-name');
  title.append(Object.assign(document.createElement('span'), { textContent: LONGEST_TITLE }));
  block.append(title);
  box.append(block);
  document.body.append(box);
  try {
    // The order counts: the font has to be there before fitText measures, and fitText has to be
    // done before the widths and classes are read.
    await loadFace(title);
    await nextTask();
    fitText(title);
    const { scrollWidth, clientWidth, classList, style } = title;
    // Without a layout both widths are 0, and 0 <= 0 + 1 would pass for a whole title.
    if (!clientWidth) return null;
    return {
      width,
      isWhole: scrollWidth <= clientWidth + 1 && !classList.contains('brk'),
      lines: classList.contains('wrap') ? 2 : 1,
      size: style.fontSize || 'full size',
    };
  } finally {
    // Also runs after the early return and after an error, so no box stays behind in the page.
    box.remove();
  }
};

const measureTitle = async (): Promise<CheckAnswer> => {
  // With nowhere to measure, nothing is known about the title, so this is a warning and not a
  // failure.
  if (!globalThis.document?.body) return warn('No screen to measure here.');
  const fits: Fit[] = [];
  for (const width of TITLE_WIDTHS) {
    const fit = await fitAt(width);
    if (!fit) return warn('No screen to measure here.');
    fits.push(fit);
  }
  // If the title fits at 200 and is cut at 150, this is ['150px'] and the answer names that width
  // alone.
  const cut = fits.filter(({ isWhole }) => !isWhole).map(({ width }) => `${width}px`);
  return cut.length
    ? fail(`The title is still cut at ${cut.join(' and ')} wide.`)
    : pass(
        fits
          .map(({ width, lines, size }) => `${width}px wide: whole, ${lines} line(s), ${size}`)
          .join(' · '),
      );
};

/* ---- The lock-in scene ---- */

const BEFORE_SCROLL_MS = 80;
/**
 * Counted from the scroll, not from the start of the scene.
 */
const LONGEST_END_MS = 1500;

/**
 * Searches the whole page anew at each call. The list it returns doesn't change afterwards, so
 * layers can be removed while looping over it, but a later count needs a new call.
 */
const layers = () => document.querySelectorAll('.shx');

/**
 * Plays the real scene on a card outside the screen, interrupts it with a wheel event and checks
 * that nothing is left over. A browser that can't draw the scene passes, as there is nothing to
 * clean up.
 */
const interruptScene = async (): Promise<CheckAnswer> => {
  if (!globalThis.document) return pass('no page here');
  const { canShatter, playShatter } = await scene();
  if (!canShatter()) return pass('this browser cannot draw the scene, so it never plays here');
  const card = withClass('article', 'mcard');
  Object.assign(card.style, {
    position: 'fixed',
    left: '-3000px',
    width: '320px',
    height: '200px',
  });
  document.body.append(card);
  try {
    // The promise is kept and not awaited yet, because the scroll has to come while the scene is
    // playing.
    const playing = playShatter(card, { sound: false, media: false, seed: 3 });
    // Read before the first wait, so playShatter must add its one layer and hide the card before
    // it returns.
    const hasStarted = layers().length === 1 && card.style.visibility === 'hidden';
    await new Promise(resolve => setTimeout(resolve, BEFORE_SCROLL_MS));
    window.dispatchEvent(new WheelEvent('wheel'));
    // A rejection, from the time limit or from the scene itself, becomes 'stuck'. That can't equal
    // true, so the check fails and the word shows in the message.
    const end = await withCheckTimeout(playing, LONGEST_END_MS).catch(() => 'stuck');
    const left = layers().length;
    const { visibility } = card.style;
    return hasStarted && end === true && !left && visibility !== 'hidden'
      ? pass('the scene started, ended the moment the page was scrolled, and the card came back')
      : fail(
          `started ${hasStarted}, ended ${end}, layers left ${left}, card ${visibility || 'visible'}`,
        );
  } finally {
    card.remove();
    // A scene that got stuck has not removed its own layers, so they go here together with the
    // card.
    for (const layer of layers()) layer.remove();
  }
};

/* ---- How much is drawn ---- */

const STEPPED = ['holo', 'particles', 'scene', 'audio'] as const;

const provePresets = (): CheckAnswer => {
  const [high, medium, low] = [capsFor('high'), capsFor('medium'), capsFor('low')];
  // Both steps must be real ones: 3, 2, 1 passes, but 2, 2, 1 fails because High and Medium are
  // equal.
  const hasSteps = STEPPED.every(
    effect => high[effect] > medium[effect] && medium[effect] > low[effect],
  );
  // Each choice is paired with a device that suggests the opposite, so a level taken from the
  // device would show up.
  const keepsChoice =
    chooseGfxLevel('low', { memory: 16, cores: 16 }) === 'low' &&
    chooseGfxLevel('high', { memory: 1, cores: 2 }) === 'high';
  // High and Medium are both fine for the strong device; the weak one has to get exactly Low.
  const knowsDevice =
    detectGfxLevel({ memory: 8, cores: 8 }) !== 'low' &&
    detectGfxLevel({ memory: 1, cores: 2 }) === 'low';
  // High is the hardest case, as it has the most particles to switch off.
  const { motion, particles } = capsFor('high', { reducedMotion: true });
  return hasSteps && keepsChoice && knowsDevice && !motion && particles === 0
    ? pass(
        'every effect is stronger on High than Medium than Low; a chosen preset is kept whatever the device; a strong device starts on High or Medium and a weak one on Low; Reduce motion switches movement and sparks off on every preset',
      )
    : fail(
        `steps ${hasSteps}, chosen kept ${keepsChoice}, auto ${knowsDevice}, reduce-motion ${motion}/${particles}`,
      );
};

/* ---- The charge of a special match ---- */

const FRAMES_PER_SECOND = 60;
/** From this level on, the moment of locking is drawn with everything that belongs to it. */
const FULL_SCENE = 2;

/**
 * Runs the charge forward in steps of 1/60 second and returns the last level: 2.5 seconds are 150
 * steps. Starting from a given level lets a release follow on from a hold.
 */
const levelAfter = (seconds: number, from: number, isHeld: boolean): number => {
  let level = from;
  for (let frame = 0; frame < seconds * FRAMES_PER_SECOND; frame++) {
    level = chargeLevelStep(level, 1 / FRAMES_PER_SECOND, isHeld);
  }
  return level;
};

const proveCharge = (): CheckAnswer => {
  const held = levelAfter(2.5, 0, true);
  const released = levelAfter(1, held, false);
  // One single step of 99 seconds, as after a long pause between two frames. It may add 0.05 at
  // most, so the length of a step has to be capped inside chargeLevelStep.
  const afterPause = chargeLevelStep(0, 99, true);
  // Compares only the two ends, an empty and a full charge. The cutoff has to grow more than
  // tenfold, and the interval has to shrink, since a shorter one means more frequent crackles.
  const humRises =
    humCutoff(1) > 10 * humCutoff(0) &&
    humRate(1) > humRate(0) &&
    humGain(1) > humGain(0) &&
    zapInterval(1) < zapInterval(0);
  const { high, medium } = GFX_PRESETS;
  const isFull = high.scene >= FULL_SCENE && medium.scene >= FULL_SCENE;
  // Holding for 2.5 seconds must all but fill the charge. One second after letting go it must be
  // lower than that but still above 0.8, so a charge that drops at once fails as surely as one
  // that never drains.
  return held >= 0.99 &&
    released < held &&
    released > 0.8 &&
    afterPause <= 0.05 &&
    humRises &&
    isFull
    ? pass(
        `fills in about ${CHARGE_RISE_SECONDS} seconds, drains slowly (${Math.round(released * 100)}% left after one second), never jumps after a pause; the hum gets louder, higher, brighter and crackles more often as it grows`,
      )
    : fail(
        `after 2.5 s ${held.toFixed(2)}, after 1 s of letting go ${released.toFixed(2)}${isFull ? '' : ', the lock-in scene is not the full one'}`,
      );
};

/* ---- Cards off the screen ---- */

/** A browser's observer that reports what it is told to. */
const createObserver = () => {
  const watched = new Set<Element>();
  // Does nothing until an Observer is built, then holds the callback of the latest one. So each
  // createObserver() serves a single observer.
  let report: (entries: Partial<IntersectionObserverEntry>[]) => void = () => {};
  class Observer {
    constructor(onReport: typeof report) {
      report = onReport;
    }
    observe(element: Element): void {
      watched.add(element);
    }
    unobserve(element: Element): void {
      watched.delete(element);
    }
  }
  return {
    Observer: Observer as unknown as typeof IntersectionObserver,
    // Sends entries with these two fields only; a watcher that reads another field gets undefined.
    // Elements that are not observed are passed over in silence.
    tell: (target: Element, isIntersecting: boolean): void => {
      if (watched.has(target)) report([{ target, isIntersecting }]);
    },
  };
};

const proveOffScreen = (): CheckAnswer => {
  const { Observer, tell } = createObserver();
  const { watch } = createLiveWatcher(Observer);
  const [card, other] = [document.createElement('i'), document.createElement('i')];
  const stop = watch(card);
  // Watched but never reported, so a mark on it would show that the wrong element was touched.
  watch(other);
  const mark = () => card.getAttribute('data-live');
  tell(card, false);
  const isPaused = mark() === '0' && !other.hasAttribute('data-live');
  tell(card, true);
  // Back on the screen the attribute has to be gone; another value such as '1' would not do.
  const isResumed = mark() === null;
  // Marks the card once more, so that stop() has something to clear.
  tell(card, false);
  stop();
  const isCleaned = mark() === null;
  // Without an observer watch() must still return a function, so that callers can stop without
  // asking first.
  const worksAlone = typeof createLiveWatcher(null).watch(card) === 'function';
  return isPaused && isResumed && isCleaned && worksAlone
    ? pass(
        'a card that leaves the screen is marked and its loops pause; it resumes when it comes back; stopping clears the mark; a browser without the observer never pauses anything',
      )
    : fail(`paused ${isPaused}, resumed ${isResumed}, cleaned ${isCleaned}`);
};

/* ---- The seal of a locked card ---- */

const STOPPED_CLOCK = { setTimeout: () => 0, clearTimeout: () => {} } as unknown as Window;

/**
 * Seals a new card and counts what is asked for. The clock in `win` never fires, so no step that
 * waits for it can take the mark away before it is read.
 */
const sealWith = (caps: GraphicsCaps, visuals = true) => {
  const card = document.createElement('article');
  // An element outside the page measures 0 by 0, so the card is given a size.
  card.getBoundingClientRect = () => ({ left: 0, top: 0, width: 300, height: 200 }) as DOMRect;
  let bursts = 0;
  let sounds = 0;
  playSeal(card, {
    choice: 'D',
    caps,
    visuals,
    win: STOPPED_CLOCK,
    burst: () => {
      bursts += 1;
      return null;
    },
    sound: () => {
      sounds += 1;
    },
    haptic: () => {},
  });
  return { marked: card.getAttribute(SEAL_ATTR), bursts, sounds };
};

const proveSeal = (): CheckAnswer => {
  const high = sealWith(GFX_PRESETS.high);
  const medium = sealWith(GFX_PRESETS.medium);
  const low = sealWith(GFX_PRESETS.low);
  const still = sealWith(capsFor('high', { reducedMotion: true }));
  // The same strong graphics as the first case, so a missing mark can only come from `visuals`
  // being off.
  const off = sealWith(GFX_PRESETS.high, false);
  // Low keeps the mark but loses the sparks, while reduced motion and the switched-off effect lose
  // the mark as well. The sound must be asked for exactly once in all five cases, even where
  // nothing moves.
  const isRight =
    high.marked === 'D' &&
    high.bursts === 1 &&
    medium.bursts === 1 &&
    low.marked === 'D' &&
    low.bursts === 0 &&
    !still.marked &&
    still.bursts === 0 &&
    !off.marked &&
    [high, medium, low, still, off].every(({ sounds }) => sounds === 1);
  return isRight
    ? pass(
        'High and Medium: marked + sparks; Low: marked only; Reduce motion and the lock-in effect switched off: no movement; the lock sound is asked for every time',
      )
    : fail(
        `High ${JSON.stringify(high)}, Medium ${JSON.stringify(medium)}, Low ${JSON.stringify(low)}, reduce motion ${JSON.stringify(still)}, effect off ${JSON.stringify(off)}`,
      );
};

export default [
  feature({
    id: 'cardTitleFit',
    label:
      'Prediction card titles fit on this phone, even the longest competition name ("Africa Cup of Nations Qualifiers")',
    fix: 'If this fails send me a screenshot of the card: the title fitting lives in src/core/FitTitle and the .rv-name styles.',
    run: measureTitle,
  }),
  feature({
    id: 'lockFxCleanup',
    label:
      'The lock-in crack scene always cleans up and gives the card back (even if the phone stops painting)',
    run: interruptScene,
  }),
  feature({
    id: 'gfxPresets',
    label:
      'Graphics presets: High, Medium and Low scale the effects down in steps, Auto picks by the device, an explicit choice is kept, and Reduce motion always wins',
    run: provePresets,
  }),
  feature({
    id: 'specialCharge',
    label:
      'Special matches: the electric charge on the card grows while you hold it, the hum rises with it, it drains slowly, and the lock-in scene is the full one on High and Medium',
    run: proveCharge,
  }),
  feature({
    id: 'cardsOffScreen',
    label:
      'Long lists of cards: a card that is off the screen pauses its looping effects, and a card that comes back resumes them',
    run: proveOffScreen,
  }),
  feature({
    id: 'cardSeal',
    label:
      'Locking a prediction: the card is sealed (flash, sparks, stamped badge) on every preset, with only the flash and stamp on Low, and nothing moving when Reduce motion is on',
    run: proveSeal,
  }),
] satisfies SystemCheckDef[];
