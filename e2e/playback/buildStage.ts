import { fileURLToPath } from 'node:url';
import type { Plugin } from 'vite';
import { build } from 'vite';

const stageEntry: Plugin = {
  name: 'stage-entry',
  transformIndexHtml: { order: 'pre', handler: (html) => html.replace('/src/main.tsx', '/e2e/playback/stageEntry.ts') },
};

/** The application with an entry that hands its player to the journey, and with a receiver for what is cast. */
export async function buildStage(outDir: string): Promise<void> {
  const root = fileURLToPath(new URL('../..', import.meta.url));
  await build({
    root,
    logLevel: 'error',
    plugins: [stageEntry],
    define: { 'import.meta.env.VITE_CAST_RECEIVER': '"1"' },
    build: { outDir, reportCompressedSize: false },
  });
}
