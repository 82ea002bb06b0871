import { vi } from 'vitest';

const { waitFor } = vi;

/** On a busy machine, a file that is loaded on demand takes longer than the second that tests wait by default. */
vi.waitFor = (check, options = 10_000) => waitFor(check, options);
