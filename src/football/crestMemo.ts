import { readRecord, writeText } from '../core/device/deviceStorage';
import { afterFirstPicture } from '../core/loading/firstPicture';
import { freshImport } from '../core/loading/staleGuard';
import type { CrestColors } from './crestColors';

/** The colours of the crests that this device has seen, by the picture's address. */

const CREST_COLORS_KEY = 'trovalo_crest_colors';
const MOST_CRESTS = 300;
const WIDTH = 40;
const HEIGHT = 45;
const HEX = /^#[0-9a-f]{6}$/;

const isPair = (value: unknown): value is CrestColors =>
  Array.isArray(value) && value.length === 2 && value.every(color => HEX.test(color));

const readStored = (): Map<string, CrestColors> => {
  const entries = Object.entries(readRecord(CREST_COLORS_KEY) ?? {});
  return new Map(entries.filter((entry): entry is [string, CrestColors] => isPair(entry[1])));
};

let remembered: Map<string, CrestColors> | undefined;
const reading = new Map<string, Promise<void>>();
/** They gave no colours, at least not yet. */
const unreadable = new Set<string>();
let isWriteDue = false;

const known = (): Map<string, CrestColors> => {
  remembered ??= readStored();
  return remembered;
};

const store = (): void => {
  isWriteDue = false;
  writeText(CREST_COLORS_KEY, JSON.stringify(Object.fromEntries(known())));
};

const remember = (crest: string, colors: CrestColors): void => {
  const crests = known();
  crests.set(crest, colors);
  // The one that was learnt longest ago goes.
  if (crests.size > MOST_CRESTS) crests.delete([...crests.keys()][0]!);
  if (isWriteDue) return;
  isWriteDue = true;
  setTimeout(store);
};

const readCrest = async (crest: string): Promise<void> => {
  await afterFirstPicture();
  const image = new Image();
  // Without the other origin's permission, the canvas would not show its pixels.
  image.crossOrigin = 'anonymous';
  image.referrerPolicy = 'no-referrer';
  image.src = crest;
  await image.decode();
  const canvas = Object.assign(document.createElement('canvas'), { width: WIDTH, height: HEIGHT });
  const context = canvas.getContext('2d', { willReadFrequently: true });
  context?.drawImage(image, 0, 0, WIDTH, HEIGHT);
  // Each crest is looked at once in the life of a device.
  const { crestColors } = await freshImport(() => import('./crestPixels'));
  const colors = context && crestColors(context.getImageData(0, 0, WIDTH, HEIGHT).data);
  if (!colors) throw new Error('No colours');
  remember(crest, colors);
};

/** Undefined while nobody has looked yet, null if the crest couldn't be read. */
export const knownCrest = (crest: string | null | undefined): CrestColors | null | undefined =>
  crest ? (known().get(crest) ?? (unreadable.has(crest) ? null : undefined)) : null;

/** Looks at a crest, once for all who ask. Throws when it can't be read. */
export const learnCrest = (crest: string): Promise<void> => {
  const running = reading.get(crest);
  if (running) return running;
  const learnt = readCrest(crest)
    .catch(error => {
      unreadable.add(crest);
      throw error;
    })
    .finally(() => reading.delete(crest));
  reading.set(crest, learnt);
  return learnt;
};
