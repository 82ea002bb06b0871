import { inTurn } from '../../core/loading/artTurns';
import { audioContext, wakeAudio } from './audioContext';

/** A recording, fetched once and decoded once there is an audio context. */
const createRecording = (url: string) => {
  let bytes: ArrayBuffer | null = null;
  let buffer: AudioBuffer | null = null;
  let isFetching = false;

  const decode = async (): Promise<void> => {
    const ctx = audioContext();
    if (buffer || !bytes || !ctx) return;
    // Taken out first, so that two callers never decode the same bytes.
    const taken = bytes;
    bytes = null;
    try {
      buffer = await ctx.decodeAudioData(taken);
    } catch {
      // Its callers have a sound of their own, or stay silent.
    }
  };

  return {
    buffer: (): AudioBuffer | null => buffer,
    decode,
    fetch: async (): Promise<void> => {
      if (buffer || bytes || isFetching) return;
      isFetching = true;
      try {
        const reply = await fetch(url);
        if (reply.ok) bytes = await reply.arrayBuffer();
      } catch {
        // Tried again when it is next asked for.
      }
      await decode();
      isFetching = false;
    },
  };
};

const buzz = createRecording('/fx/buzz.mp3');
const thunder = createRecording('/fx/thunder.mp3');

/** An electric hum that loops. */
export const { buffer: buzzBuffer, fetch: fetchBuzz, decode: decodeBuzz } = buzz;
/** One crack of thunder. */
export const { buffer: thunderBuffer, fetch: fetchThunder, decode: decodeThunder } = thunder;

/** Called from within a touch or key press: the sounds of a lock may play from then on. */
export const unlockSfx = (): AudioContext | null => {
  const ctx = wakeAudio();
  if (ctx) {
    void decodeBuzz();
    void decodeThunder();
  }
  return ctx;
};

/** A touch that asks the server for something has asked by then, and goes first. */
const TOUCH_MS = 500;
const FIRST_GESTURES = ['pointerdown', 'keydown', 'touchstart'] as const;

/** Fetches both recordings at the page's first touch or key, so that they are there for the first lock. */
export const fetchAtFirstGesture = (win: Window | undefined = globalThis.window): void => {
  const prepare = (): void => {
    unlockSfx();
    setTimeout(() => {
      void inTurn(fetchBuzz);
      void inTurn(fetchThunder);
    }, TOUCH_MS);
  };
  for (const gesture of FIRST_GESTURES) {
    win?.addEventListener?.(gesture, prepare, { capture: true, passive: true, once: true });
  }
};
