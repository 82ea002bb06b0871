import { vi } from 'vitest';

/** An audio context for tests: it makes no sound and remembers which sources were started. */

interface StartedSource {
  kind: 'tone' | 'buffer';
  at: number;
  buffer?: unknown;
  /** What the source is heard through, its gain node first in line. */
  gains: { value: number }[];
  onended?: () => void;
}

const createParam = (value = 0) => {
  const param = {
    value,
    cancelScheduledValues: () => param,
    setValueAtTime: () => param,
    setTargetAtTime: () => param,
    linearRampToValueAtTime: (next: number) => {
      param.value = next;
      return param;
    },
    exponentialRampToValueAtTime: () => param,
  };
  return param;
};

type FakeNode = { context: FakeAudio; connect(to: FakeNode): FakeNode } & Record<string, unknown>;

export class FakeAudio {
  state: AudioContextState = 'running';
  currentTime = 0;
  readonly sampleRate = 8000;
  onstatechange?: () => void;
  /** What a request to resume waits for. */
  permission: Promise<void> = Promise.resolve();
  readonly started: StartedSource[] = [];
  readonly destination = this.node();

  private node(extra: Record<string, unknown> = {}): FakeNode {
    const node: FakeNode = {
      context: this,
      connect(to) {
        node.next ??= to;
        return to;
      },
      disconnect: () => {},
      ...extra,
    };
    return node;
  }

  private source(kind: StartedSource['kind']): FakeNode {
    const node = this.node({ frequency: createParam(), playbackRate: createParam(1) });
    const gains = (from: unknown): { value: number }[] => {
      const { gain, next } = from as { gain?: { value: number }; next?: unknown };
      return [...(gain ? [gain] : []), ...(next ? gains(next) : [])];
    };
    node.start = (at = 0) => {
      const started = { kind, at: at as number, buffer: node.buffer, gains: gains(node) };
      this.started.push(Object.assign(started, { onended: () => (node.onended as () => void)() }));
    };
    node.stop = (at = 0) =>
      setTimeout(() => (node.onended as () => void)(), ((at as number) - this.currentTime) * 1000);
    return node;
  }

  private go(state: AudioContextState): void {
    if (this.state === state) return;
    this.state = state;
    this.onstatechange?.();
  }

  async resume(): Promise<void> {
    await this.permission;
    this.go('running');
  }
  async suspend(): Promise<void> {
    this.go('suspended');
  }

  createGain = () => this.node({ gain: createParam(1) });
  createOscillator = () => this.source('tone');
  createBufferSource = () => this.source('buffer');
  createBiquadFilter = () => this.node({ Q: createParam(), frequency: createParam() });
  createWaveShaper = () => this.node();
  createConvolver = () => this.node();
  createDynamicsCompressor = () =>
    this.node(
      Object.fromEntries(
        ['threshold', 'knee', 'ratio', 'attack', 'release'].map(name => [name, createParam()]),
      ),
    );
  createBuffer = (channels: number, length: number) => {
    const data = Array.from({ length: channels }, () => new Float32Array(length));
    return { duration: length / this.sampleRate, getChannelData: (of: number) => data[of] };
  };
  /** A buffer is as good as the text that it was made from. */
  decodeAudioData = async (bytes: ArrayBuffer) => ({
    text: new TextDecoder().decode(bytes),
    duration: 2,
  });
}

/** Gives the page this context as its only one. */
export const stubAudio = (): FakeAudio => {
  const audio = new FakeAudio();
  vi.stubGlobal('AudioContext', new Proxy(FakeAudio, { construct: () => audio }));
  return audio;
};

export const clipUrl = (text: string): string => `data:audio/wav;base64,${btoa(text)}`;

/** Lets everything that waits for a promise go on. */
export const settle = (): Promise<void> => new Promise(resolve => setTimeout(resolve));
