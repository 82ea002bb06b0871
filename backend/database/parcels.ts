import { constants, deflateRaw, deflateRawSync } from 'node:zlib';
import type { TreeNode } from '../../src/domain/base/jsonTree';
import { nodeText } from './nodes';
import type { TreeStore } from './treeStore';

/** A long text that many clients may get: it is put into words and packed once for all of them. */
export interface Parcel {
  readonly text: Buffer;
  /** Missing until `pack` is done; null when there was no memory for it. */
  packed?: Buffer | null;
  packing?: Promise<void>;
}

/** What goes out to a client: words of its own, and perhaps a parcel in the middle of them. */
export type Message = string | readonly [before: string, parcel: Parcel, after: string];

/** Shorter messages go out as they are: a goal waits for nothing. */
const SMALL_BYTES = 1024;
/** To pack more at once would keep others waiting. */
const MOST_AT_ONCE = 256 * 1024;
/** A season's matches repeat themselves within 16 KB; twice the window would cost twice the memory for nothing. */
export const WINDOW_BITS = 14;
/** What is asked for again and again, in bytes; the whole football data takes a few MB. */
const MOST_KEPT = 32 * 1024 * 1024;

const PACKING = {
  windowBits: WINDOW_BITS,
  memLevel: 6,
  // So that something can stand behind it.
  finishFlush: constants.Z_SYNC_FLUSH,
};

/** Answers when a long one will be ready, and nothing when it is. */
export const pack = ([, parcel]: Exclude<Message, string>): Promise<void> | undefined => {
  if (parcel.packed !== undefined) return undefined;
  if (parcel.text.length <= MOST_AT_ONCE) {
    parcel.packed = deflateRawSync(parcel.text, PACKING);
    return undefined;
  }
  parcel.packing ??= new Promise(done => {
    deflateRaw(parcel.text, PACKING, (_, packed) => {
      parcel.packed = packed ?? null;
      done();
    });
  });
  return parcel.packing;
};

/** The message, with a parcel in it when it is long. */
export const messageOf = (before: string, value: string, after: string): Message =>
  value.length < SMALL_BYTES
    ? before + value + after
    : [before, { text: Buffer.from(value) }, after];

export interface Parcels {
  /** The value at a place, or only its last children, as text. */
  at(steps: readonly string[], part?: { last: number; node: TreeNode | null }): string | Parcel;
}

/** Keeps what was packed until it changes. */
export const createParcels = (tree: Pick<TreeStore, 'node' | 'watch'>): Parcels => {
  /** Those asked for last stand last. */
  const kept = new Map<string, { parcel: Parcel; stop(): void }>();
  let bytes = 0;

  const drop = (place: string): void => {
    const known = kept.get(place);
    if (!known) return;
    known.stop();
    kept.delete(place);
    bytes -= known.parcel.text.length;
  };

  return {
    at: (steps, part) => {
      const place = steps.join('/') + (part ? `#${part.last}` : '');
      const known = kept.get(place);
      if (known) {
        kept.delete(place);
        kept.set(place, known);
        return known.parcel;
      }
      const text = nodeText(part ? part.node : tree.node(steps));
      if (text.length < SMALL_BYTES) return text;
      const parcel: Parcel = { text: Buffer.from(text) };
      bytes += parcel.text.length;
      kept.set(place, { parcel, stop: tree.watch({ steps, changed: () => drop(place) }) });
      for (const oldest of kept.keys()) {
        // However long it is, hundreds may ask for it at the same moment.
        if (bytes <= MOST_KEPT || oldest === place) break;
        drop(oldest);
      }
      return parcel;
    },
  };
};
