import { availableParallelism } from 'node:os';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,packages,operator,scripts,bench}/**/*.test.{ts,tsx}'],
    setupFiles: ['src/testing/setup.ts'],
    restoreMocks: true,
    // Some tests wait for an operator most of the time.
    maxWorkers: Math.ceil(1.25 * availableParallelism()),
    // Many tests start an operator of their own, beside the build and the type check.
    testTimeout: 30_000,
    hookTimeout: 30_000,
  },
});
