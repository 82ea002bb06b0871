import { inflateRaw } from 'pako';

// The TIFF reader looks for this global when it is loaded.
Object.assign(globalThis, { pako: { inflateRaw } });
