import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { goalSoundOn } from '../../core/device/deviceSwitches';
import { audioReady } from '../../effects/sound/audioContext';
import { playPassSound, playShotSound } from '../../effects/sound/replaySounds';
import { type Clock, stepClock } from './replayClock';
import { replaySoundsBetween } from './sample';
import type { ReplayScene } from './scene';
import type { ReplayCue } from './storyboard';

const SOUNDS: Readonly<Record<ReplayCue, () => boolean>> = {
  pass: playPassSound,
  shot: playShotSound,
};

/** A replay goes on even when its sounds fail. */
const quietly = (sound: () => unknown): void => {
  try {
    sound();
  } catch {}
};

export interface ReplayControl extends Clock {
  slow: boolean;
  play(from: number): void;
  pause(): void;
  /** Shows one moment and stays there. */
  show(time: number): void;
  setSlow(slow: boolean): void;
}

/** Runs a scene, and starts again with each new `story`; frames are asked for only while it plays. */
export const useReplayClock = (
  scene: Pick<ReplayScene, 'duration' | 'captions'>,
  story: string,
): ReplayControl => {
  const [clock, setClock] = useState<Clock>({ time: 0, playing: true });
  const [slow, setSlow] = useState(false);
  // Frames read this: the scene's colours or faces may arrive while it plays.
  const now = useRef({ clock, scene, slow });
  now.current.scene = scene;
  now.current.slow = slow;

  const set = (next: Clock): void => {
    now.current.clock = next;
    setClock(next);
  };
  const play = (from: number): void => {
    set({ time: from, playing: true });
    quietly(audioReady);
  };
  useLayoutEffect(() => play(0), [story]);
  useEffect(() => {
    if (!clock.playing) return;
    let before = performance.now();
    let frame = requestAnimationFrame(function run(at) {
      const { clock: old, scene: playing, slow: slowed } = now.current;
      const next = stepClock(old, Math.max(0, at - before), {
        duration: playing.duration,
        slow: slowed,
      });
      before = at;
      for (const cue of replaySoundsBetween(playing, old.time, next.time)) {
        if (goalSoundOn()) quietly(SOUNDS[cue]);
      }
      set(next);
      if (next.playing) frame = requestAnimationFrame(run);
    });
    return () => cancelAnimationFrame(frame);
  }, [clock.playing]);

  return {
    ...clock,
    slow,
    play,
    pause: () => set({ ...now.current.clock, playing: false }),
    show: time => set({ time, playing: false }),
    setSlow,
  };
};
