declare module 'libheif-js/libheif-wasm/libheif-bundle.mjs' {
  interface Pixels {
    data: Uint8ClampedArray;
    width: number;
    height: number;
  }
  interface HeifPicture {
    get_width(): number;
    get_height(): number;
    /** Fills the pixels; null for a picture that can't be decoded. */
    display(pixels: Pixels, done: (filled: Pixels | null) => void): void;
  }
  interface Libheif {
    HeifDecoder: new () => { decode(file: ArrayBuffer): HeifPicture[] };
  }
  export default function createLibheif(): Libheif;
}
