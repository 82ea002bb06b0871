import preact from '@preact/preset-vite';
import { defineConfig } from 'vitest/config';

/** Unit tests lie beside what they test; one that needs a page says `@vitest-environment happy-dom`. */
export default defineConfig({
  plugins: [preact()],
  test: {
    include: ['{src,worker,backend,scripts}/**/*.test.{ts,tsx}'],
    environment: 'node',
    setupFiles: ['scripts/patience.ts'],
    // Whole seasons are 15 seconds' work, which takes minutes beside others. Whatever waits has a limit of its own.
    testTimeout: 300_000,
    hookTimeout: 300_000,
    expect: { poll: { timeout: 10_000 } },
  },
});
