import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { createServer } from 'vite';
import type { ApplicationServer } from './applicationServer';

export const GALLERY_PATH = 'src/devtools/gallery/';

/** Serves the sources as they are at the first request: a page that is being tested must not reload itself. */
export async function serveGallery(): Promise<ApplicationServer> {
  // Servers that share a cache replace each other's prepared packages.
  const cacheDir = await mkdtemp(join(tmpdir(), 'gallery-'));
  const vite = await createServer({
    root: fileURLToPath(new URL('..', import.meta.url)),
    cacheDir: join(cacheDir, 'node_modules', '.vite'),
    logLevel: 'error',
    optimizeDeps: { entries: [`${GALLERY_PATH}index.html`, `${GALLERY_PATH}stories/*.tsx`] },
    server: { host: '127.0.0.1', port: 0, hmr: false, watch: null, forwardConsole: false },
  });
  await vite.listen();
  return {
    url: `${vite.resolvedUrls?.local[0]}${GALLERY_PATH}`,
    async close() {
      await vite.close();
      await rm(cacheDir, { recursive: true, force: true });
    },
  };
}
