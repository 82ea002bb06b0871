import { defineConfig } from 'vitest/config';

/** Journeys through the built app in a real browser; each starts a backend of its own. */
export default defineConfig({
  test: {
    include: ['tests/**/*.journey.ts'],
    environment: 'node',
    testTimeout: 120_000,
    hookTimeout: 120_000,
    // A busy machine takes longer than the second that is usual.
    expect: { poll: { timeout: 10_000 } },
    // Without a graphics card, one browser full of match cards is enough for a machine.
    maxWorkers: 1,
    // Of the tests in one file that run side by side, each has a browser page of its own.
    maxConcurrency: 4,
  },
});
