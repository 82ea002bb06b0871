import preact from '@preact/preset-vite';
import { defineConfig } from 'vitest/config';

/** Unit tests lie beside what they test; one that needs a page says `@vitest-environment happy-dom`. */
export default defineConfig({
  plugins: [preact()],
  test: {
    include: ['{src,worker,backend,scripts}/**/*.test.{ts,tsx}'],
    environment: 'node',
    setupFiles: ['scripts/patience.ts'],
    // Whole games and seasons take a second or two, and longer on a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 10_000 } },
  },
});
