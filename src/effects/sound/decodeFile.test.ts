import { afterEach, expect, test, vi } from 'vitest';
import { decodeFile } from './decodeFile';

const close = vi.fn(async () => {});
class TestContext {
  close = close;
  async decodeAudioData(file: ArrayBuffer) {
    if (!file.byteLength) throw new Error('Unable to decode');
    const channels = [new Float32Array([1, 1]), new Float32Array([0, -1])];
    return {
      numberOfChannels: 2,
      sampleRate: 48_000,
      getChannelData: (at: number) => channels[at],
    };
  }
}
afterEach(() => vi.unstubAllGlobals());

test('mixes a recording to one channel, and gives its context back in every case', async () => {
  await expect(decodeFile(new Blob())).rejects.toThrow('This browser cannot read audio files');
  vi.stubGlobal('AudioContext', TestContext);
  const { mono, rate } = await decodeFile(new Blob(['sound']));
  expect([...mono, rate]).toEqual([0.5, 0, 48_000]);
  await expect(decodeFile(new Blob())).rejects.toThrow('Unable to decode');
  expect(close).toHaveBeenCalledTimes(2);
});
