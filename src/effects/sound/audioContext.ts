/**
 * The page's one audio context. Browsers keep it silent until the first touch or key, and it uses power
 * for as long as it runs: so it rests when nothing has played for a while, and the next sound wakes it.
 */

const REST_AFTER_MS = 10_000;
/** A click that is heard later than this belongs to nothing any more. */
const LONGEST_WAIT_MS = 400;

type AudioWindow = Partial<Record<'AudioContext' | 'webkitAudioContext', typeof AudioContext>>;

let context: AudioContext | null = null;
/** Put to sleep by us, so it may wake without a touch. */
let isResting = false;
let restTimer: ReturnType<typeof setTimeout> | undefined;
const playing = new Set<AudioScheduledSourceNode>();

const isRunning = (ctx: AudioContext): boolean => ctx.state === 'running' && !isResting;

const restSoon = (): void => {
  clearTimeout(restTimer);
  restTimer = setTimeout(() => {
    if (playing.size || context?.state !== 'running') return;
    isResting = true;
    context.suspend().catch(() => {});
  }, REST_AFTER_MS);
};

const createContext = (): AudioContext | null => {
  try {
    const { AudioContext: Standard, webkitAudioContext } = globalThis as AudioWindow;
    const Context = Standard ?? webkitAudioContext;
    if (!Context) return null;
    const created = new Context();
    created.onstatechange = () => {
      // A phone call takes the sound away for good: then only a touch brings it back.
      if (created.state !== 'suspended') isResting = false;
      if (created.state === 'running') restSoon();
    };
    return created;
  } catch {
    return null;
  }
};

/** Made on first use and kept; null where there is no audio. */
export const audioContext = (): AudioContext | null => {
  context ??= createContext();
  return context;
};

/** Settles once the request is answered, whichever way. */
export const resumeContext = async (ctx: AudioContext): Promise<void> => {
  if (!isResting && ctx.state !== 'suspended' && ctx.state !== 'interrupted') return;
  try {
    await ctx.resume();
    isResting = false;
  } catch {
    // Refused until the next touch or key.
  }
};

export const wakeAudio = (): AudioContext | null => {
  const ctx = audioContext();
  if (ctx) void resumeContext(ctx);
  return ctx;
};

/** Called from within a touch or key press, it lets later sounds play. */
export const audioReady = (): boolean => wakeAudio() !== null;

type Play = (ctx: AudioContext) => void;

/** Plays at once, or as soon as the context runs; too late, the sound is dropped. */
export const whenAudioRuns = (play: Play, longestWaitMs = LONGEST_WAIT_MS): boolean => {
  const ctx = audioContext();
  if (!ctx) return false;
  if (isRunning(ctx)) {
    try {
      play(ctx);
      return true;
    } catch {
      return false;
    }
  }
  const asked = performance.now();
  resumeContext(ctx)
    .then(() => {
      if (ctx.state === 'running' && performance.now() - asked <= longestWaitMs) play(ctx);
    })
    .catch(() => {});
  return true;
};

/** Like `whenAudioRuns`, however long it takes. */
export const whenRunning = (play: Play): boolean => whenAudioRuns(play, Number.POSITIVE_INFINITY);

/** Only plays where sound is allowed already: false, with a request to resume, where it isn't. */
export const whenUnlocked = (play: Play): boolean => {
  const ctx = audioContext();
  if (!ctx) return false;
  if (ctx.state === 'running' || isResting) return whenAudioRuns(play);
  void resumeContext(ctx);
  return false;
};

/** Keeps the context awake until a started source ends, then takes its nodes out of the graph. */
export const tend = (source: AudioScheduledSourceNode, ...nodes: AudioNode[]): void => {
  playing.add(source);
  source.onended = () => {
    playing.delete(source);
    if (!playing.size) restSoon();
    for (const node of [source, ...nodes]) {
      try {
        node.disconnect();
      } catch {
        // Already out.
      }
    }
  };
};

/** A finger's permission counts when it lifts, a mouse's when it presses. */
const GESTURES = ['pointerdown', 'pointerup', 'keydown', 'touchstart'] as const;

let isUnlocking = false;

/** Every touch and key asks for the sound, for a browser can take it away again. */
export const installAudioUnlock = (win: Window | undefined = globalThis.window): void => {
  if (isUnlocking || !win?.addEventListener) return;
  isUnlocking = true;
  // What only rests needs no permission: scrolling and typing leave it asleep, a press on a control
  // wakes it in time for the click.
  const unlock = ({ target }: Event): void => {
    if (!isResting || (target as Element | null)?.closest?.('a, button')) wakeAudio();
  };
  for (const gesture of GESTURES) {
    win.addEventListener(gesture, unlock, { capture: true, passive: true });
  }
  win.document?.addEventListener('visibilitychange', () => {
    if (!win.document.hidden && context && !isResting) wakeAudio();
  });
};
