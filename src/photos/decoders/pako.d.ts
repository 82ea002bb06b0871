/**
 * Declares just the raw inflate call that the TIFF decoding needs.
 */
declare module 'pako' {
  export function inflateRaw(packed: Uint8Array): Uint8Array;
}
