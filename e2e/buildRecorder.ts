import { fileURLToPath } from 'node:url';
import { build } from 'vite';

/** The application with recordings that only pretend, because the local operator keeps none. */
export async function buildRecorder(outDir: string): Promise<void> {
  const root = fileURLToPath(new URL('..', import.meta.url));
  const define = { 'import.meta.env.VITE_SCRIPTED_RECORDINGS': JSON.stringify('1') };
  await build({ root, logLevel: 'error', define, build: { outDir, reportCompressedSize: false } });
}
