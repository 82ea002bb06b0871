import { availableParallelism } from 'node:os';
import { defineConfig } from 'vitest/config';
import { ensureChromium } from './scripts/chromium.mjs';

/** Journeys through the built app in a real browser; each starts a backend of its own. */
export default defineConfig({
  test: {
    include: ['tests/**/*.journey.ts'],
    environment: 'node',
    env: { CHROMIUM: ensureChromium() },
    // An evening has hundreds of steps, and on a busy machine each takes longer. Each has a limit of its own.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    // A busy machine takes longer than the second that is usual.
    expect: { poll: { timeout: 10_000 } },
    // Without a graphics card, a browser full of match cards takes three cores or four.
    maxWorkers: Math.max(1, Math.floor(availableParallelism() / 4)),
    // Of the tests in one file that run side by side, each has a browser page of its own.
    maxConcurrency: 4,
  },
});
