import { useEffect, useRef, useState } from 'preact/hooks';
import { SOUND_SAMPLE_RATE } from '../../domain/app/soundMeta';

/**
 * Plays clips as they will be stored, apart from the app's other sounds: their volume doesn't apply here.
 * `playing` is the clip being heard.
 */
export const usePreview = () => {
  const context = useRef<AudioContext | null>(null);
  const last = useRef<AudioBufferSourceNode | null>(null);
  const [playing, setPlaying] = useState<Float32Array | null>(null);
  useEffect(
    () => () => {
      context.current?.close().catch(() => {});
    },
    [],
  );

  const stop = (): void => {
    last.current?.stop();
    last.current = null;
    setPlaying(null);
  };

  /** Throws where nothing can be played. */
  const play = (clip: Float32Array<ArrayBuffer>): void => {
    stop();
    context.current ??= new AudioContext();
    const buffer = context.current.createBuffer(1, Math.max(1, clip.length), SOUND_SAMPLE_RATE);
    buffer.copyToChannel(clip, 0);
    const source = context.current.createBufferSource();
    source.buffer = buffer;
    source.connect(context.current.destination);
    source.onended = () => setPlaying(now => (now === clip ? null : now));
    source.start();
    last.current = source;
    setPlaying(clip);
  };

  return { playing, play, stop };
};
