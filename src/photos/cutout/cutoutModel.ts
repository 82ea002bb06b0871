import type * as Runtime from 'onnxruntime-web/wasm';
import { clamp } from '../../domain/base/clamp';
import { createCanvas } from '../canvas';
import { CUTOUT_MODEL_SETTINGS } from './settings';

/** A model that finds the player. It works in a thread of its own, so that the page doesn't freeze. */

type Pixels = Uint8ClampedArray;

interface CutoutModel {
  runtime: typeof Runtime;
  model: Runtime.InferenceSession;
  /** Turns a picture into what the model reads. */
  processor(data: Pixels, width: number, height: number): Runtime.Tensor;
}

interface ModelOptions {
  /** Loads the runtime from its folder. */
  importer?(address: string): Promise<typeof Runtime>;
  onStatus?(text: string): void;
}

export type CutoutMask = (
  data: Pixels,
  width: number,
  height: number,
  options?: ModelOptions,
) => Promise<Uint8Array>;

/** Keeps the model between visits. */
const CACHE = 'trovalo-cutout';

const { runtimeFiles, side, rescale, mean, deviation } = CUTOUT_MODEL_SETTINGS;

const fetchBytes = async (address: string, integrity?: string): Promise<Response> => {
  const answer = await fetch(address, { integrity });
  if (!answer.ok) throw new Error(`${address} answered ${answer.status}`);
  return answer;
};

/** The browser refuses files with a different checksum. */
const importChecked = async (address: string): Promise<typeof Runtime> => {
  const load = (name: keyof typeof runtimeFiles) =>
    fetchBytes(`${address}/${name}`, runtimeFiles[name]);
  const [script, engine] = await Promise.all([
    load('ort.wasm.bundle.min.mjs').then(answer => answer.blob()),
    load('ort-wasm-simd-threaded.wasm').then(answer => answer.arrayBuffer()),
  ]);
  // This address is never revoked, as the runtime's own thread starts from it as well.
  const link = URL.createObjectURL(new Blob([script], { type: 'text/javascript' }));
  const runtime: typeof Runtime = await import(/* @vite-ignore */ link);
  runtime.env.wasm.wasmBinary = engine;
  return runtime;
};

const fetchModel = async (address: string): Promise<Uint8Array> => {
  const cache = await globalThis.caches?.open(CACHE).catch(() => undefined);
  let answer = await cache?.match(address);
  if (!answer) {
    answer = await fetchBytes(address);
    await cache?.put(address, answer.clone()).catch(() => {});
  }
  return new Uint8Array(await answer.arrayBuffer());
};

const scaled = (pixels: ImageData, width: number, height: number): ImageData => {
  const from = createCanvas(pixels);
  from.context.putImageData(pixels, 0, 0);
  const to = createCanvas({ width, height }, { willReadFrequently: true });
  to.context.drawImage(from.canvas, 0, 0, width, height);
  return to.context.getImageData(0, 0, width, height);
};

const createProcessor =
  ({ Tensor }: typeof Runtime): CutoutModel['processor'] =>
  (data, width, height) => {
    const opaque = new ImageData(new Uint8ClampedArray(data), width, height);
    for (let alpha = 3; alpha < data.length; alpha += 4) opaque.data[alpha] = 255;
    const picture = scaled(opaque, side, side).data;
    const plane = side * side;
    const values = new Float32Array(plane * 3);
    for (let pixel = 0; pixel < plane; pixel++) {
      for (let channel = 0; channel < 3; channel++) {
        const value = picture[pixel * 4 + channel]! * rescale;
        values[channel * plane + pixel] = (value - mean) / deviation;
      }
    }
    return new Tensor('float32', values, [1, 3, side, side]);
  };

const load = async ({
  importer = importChecked,
  onStatus = () => {},
}: ModelOptions): Promise<CutoutModel> => {
  onStatus('Loading the AI tools…');
  const runtime = await importer(CUTOUT_MODEL_SETTINGS.runtime);
  runtime.env.wasm.proxy = true;
  onStatus('Downloading the cut-out model (first time only, roughly 45 MB)…');
  const { hub, model: name, modelFile } = CUTOUT_MODEL_SETTINGS;
  const bytes = await fetchModel(`${hub}/${name}/resolve/main/${modelFile}`);
  const model = await runtime.InferenceSession.create(bytes, { executionProviders: ['wasm'] });
  return { runtime, model, processor: createProcessor(runtime) };
};

let loading: Promise<CutoutModel> | undefined;

/** Loaded once for the page; after a failure, the next call tries again. */
export const loadCutoutModel = (options: ModelOptions = {}): Promise<CutoutModel> => {
  loading ??= load(options).catch(error => {
    loading = undefined;
    throw error;
  });
  return loading;
};

/** Which parts of the picture belong to the player: 255 keeps a pixel, 0 removes it. */
export const aiCutoutMask: CutoutMask = async (data, width, height, options = {}) => {
  const { model, processor } = await loadCutoutModel(options);
  options.onStatus?.('Finding the player…');
  const [input = ''] = model.inputNames;
  const [output = ''] = model.outputNames;
  const { [output]: found } = await model.run({ [input]: processor(data, width, height) });
  const gray = new ImageData(side, side);
  const pixels = new Uint32Array(gray.data.buffer);
  (found!.data as Float32Array).forEach((kept, pixel) => {
    const level = clamp(Math.round(kept * 255), 0, 255);
    // Alpha, blue, green and red, the same level in each colour.
    pixels[pixel] = 0xff000000 | (level * 0x010101);
  });
  const mask = scaled(gray, width, height).data;
  return Uint8Array.from({ length: width * height }, (_, pixel) => mask[pixel * 4]!);
};
