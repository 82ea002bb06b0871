import { mixDown } from './wavClip';

/** A whole recording, its channels mixed to one. */
export interface DecodedSound {
  mono: Float32Array<ArrayBuffer>;
  /** Samples a second. */
  rate: number;
}

/** Reads a sound file of any kind that this browser knows. */
export const decodeFile = async (file: Blob): Promise<DecodedSound> => {
  if (!globalThis.AudioContext) throw new Error('This browser cannot read audio files');
  const context = new AudioContext();
  try {
    const sound = await context.decodeAudioData(await file.arrayBuffer());
    const channels = Array.from({ length: sound.numberOfChannels }, (_, channel) =>
      sound.getChannelData(channel),
    );
    return { mono: mixDown(channels), rate: sound.sampleRate };
  } finally {
    context.close().catch(() => {});
  }
};
