import { audioContext, tend, whenUnlocked } from './audioContext';
import { lockMaster } from './lockVoices';
import { soundOut } from './masterChain';
import { toRange } from './toRange';

/** The owner's clips, by sound key. One without a buffer is still being decoded, or can't be. */
interface CustomClip {
  buf: AudioBuffer | null;
  readonly url: string;
  vol: number;
}

const customClips = new Map<string, CustomClip>();

/** A clip has a million characters: an iterator over them would hold up the page. */
const dataUrlBytes = (url: string): ArrayBuffer => {
  const text = atob(url.slice(url.indexOf(',') + 1));
  const bytes = new Uint8Array(text.length);
  for (let at = 0; at < text.length; at += 1) bytes[at] = text.charCodeAt(at);
  return bytes.buffer;
};

const decode = async (clip: CustomClip, key: string): Promise<void> => {
  try {
    const buffer = await audioContext()?.decodeAudioData(dataUrlBytes(clip.url));
    if (buffer && customClips.get(key) === clip) clip.buf = buffer;
  } catch {
    // The built-in sound goes on.
  }
};

/** Without a `url` the built-in sound comes back. */
export const setCustomClip = (key: string, url: string | null | undefined, vol = 1): void => {
  if (!url) {
    customClips.delete(key);
    return;
  }
  const clip: CustomClip = { buf: null, url, vol };
  customClips.set(key, clip);
  void decode(clip, key);
};

export const setClipVolume = (key: string, vol: number): void => {
  const clip = customClips.get(key);
  if (clip) clip.vol = vol;
};

export const clipBuffer = (key: string): AudioBuffer | null => customClips.get(key)?.buf ?? null;
export const clipVolume = (key: string): number => customClips.get(key)?.vol ?? 1;
export const hasClip = (key: string): boolean => clipBuffer(key) !== null;

/** Plays a buffer once. Volume from 0 to 1. */
export const startBuffer = (buffer: AudioBuffer, vol: number, at: number, out: AudioNode): void => {
  const source = out.context.createBufferSource();
  source.buffer = buffer;
  const gain = out.context.createGain();
  gain.gain.value = toRange(vol, 0, 1);
  source.connect(gain).connect(out);
  source.start(at);
  tend(source, gain);
};

/** Plays now, where sound is allowed. */
export const playBuffer = (buffer: AudioBuffer, vol = 1): boolean =>
  whenUnlocked(ctx => {
    const out = soundOut();
    if (out) startBuffer(buffer, vol, ctx.currentTime, out);
  });

export const playCustomClip = (key: string): boolean => {
  const buffer = clipBuffer(key);
  return buffer !== null && playBuffer(buffer, clipVolume(key));
};

/** Plays the clip at a time of the audio clock, among the sounds of a lock. */
export const playClipAt = (key: string, at: number): void => {
  const buffer = clipBuffer(key);
  const lock = lockMaster();
  if (buffer && lock) startBuffer(buffer, clipVolume(key), at, lock.master);
};
