import { inflateRaw } from 'pako';

// The TIFF reader looks for it here, and has to find it when it starts.
Object.assign(globalThis, { pako: { inflateRaw } });
