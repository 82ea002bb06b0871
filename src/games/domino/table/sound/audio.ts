import { soundSettings } from '../settings/sound';
import { RECIPES, type SoundName, VIBRATIONS, type Voices } from './recipes';
import { createGraph, type SoundGraph, voicesFrom } from './voices';

/** Even a sound that is wanted at once takes a moment to make. */
const AT_ONCE_S = 0.001;
/** A long sound has dozens of voices. Made all at once, they would hold up the picture. */
const VOICES_AT_ONCE = 3;
const FIRST_GESTURES = ['pointerdown', 'keydown', 'touchstart'];

/** Makes the first voices now and the others in the pauses after it, in the order in which they sound. */
const inPieces = (voices: Voices): Voices => {
  const waiting: (() => void)[] = [];
  let made = 0;
  const makeSome = (): void => {
    for (const make of waiting.splice(0, VOICES_AT_ONCE)) make();
    if (waiting.length) setTimeout(makeSome);
  };
  const make = (voice: () => void): void => {
    made += 1;
    if (made <= VOICES_AT_ONCE) voice();
    else if (waiting.push(voice) === 1) setTimeout(makeSome);
  };
  return {
    tone: (...voice) => make(() => voices.tone(...voice)),
    noise: (...voice) => make(() => voices.noise(...voice)),
    sweep: at => make(() => voices.sweep(at)),
  };
};

interface Surroundings {
  settings?: typeof soundSettings;
  /** None where there is no sound to be had. */
  Context?: typeof AudioContext;
  vibrate?(pattern: number[]): void;
}

/** The table's sounds, by name, and how loud they are. Nothing is loaded: every sound is made when it plays. */
export const createAudio = ({
  settings = soundSettings,
  Context = globalThis.AudioContext,
  vibrate = pattern => void globalThis.navigator?.vibrate?.(pattern),
}: Surroundings = {}) => {
  let graph: SoundGraph | null = null;
  /** Browsers let a page sound only after a touch or a key. */
  const wake = (): SoundGraph | null => {
    // Phones have more states than the standard, such as "interrupted" by a call. If refused, the next touch retries.
    if (graph && graph.context.state !== 'running') graph.context.resume().catch(() => {});
    if (!graph && Context) graph = createGraph(new Context());
    return graph;
  };
  for (const gesture of FIRST_GESTURES) {
    globalThis.document?.addEventListener(gesture, wake, { once: true, passive: true });
  }
  // A finger's permission counts when it lifts, and a phone can take it away again.
  globalThis.document?.addEventListener('pointerup', () => graph && wake(), { passive: true });

  const audio = {
    get muted(): boolean {
      return settings.muted;
    },
    get volume(): number {
      return settings.volume;
    },
    get haptics(): boolean {
      return settings.haptics;
    },
    setMuted: settings.setMuted,
    setHaptics: settings.setHaptics,
    setVolume(volume: number): void {
      settings.setVolume(volume);
      if (graph) graph.master.gain.value = settings.volume;
    },
    /** Returns whether it is silent now. */
    toggleMute(): boolean {
      settings.setMuted(!settings.muted);
      audio.play('click');
      return settings.muted;
    },
    /** The hand feels it at once, even if it sounds later. */
    play(name: SoundName, delaySeconds = 0, value = 0): void {
      if (settings.muted || !Object.hasOwn(RECIPES, name)) return;
      const sounding = wake();
      if (!sounding) return;
      sounding.master.gain.value = settings.volume;
      const start = sounding.context.currentTime + (delaySeconds || AT_ONCE_S);
      RECIPES[name](inPieces(voicesFrom(sounding, start)), Number(value) || 0);
      const pattern = VIBRATIONS[name];
      if (!settings.haptics || !pattern) return;
      try {
        vibrate(pattern);
      } catch {
        // Refused: the sound plays alone.
      }
    },
  };
  return audio;
};

export const DominoAudio = createAudio();
