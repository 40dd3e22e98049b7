import { fileURLToPath } from 'node:url';
import { build } from 'vite';
import { GALLERY_PATH } from '../e2e/gallery/GalleryPage';
import clientSettings from '../vite.config';

/** With React's form for development, whose warnings tell what is wrong with a story. */
export async function buildGallery(outDir: string): Promise<void> {
  const root = fileURLToPath(new URL('..', import.meta.url));
  await build({
    ...clientSettings,
    root,
    // The client's plugins work on its own page.
    plugins: [],
    configFile: false,
    logLevel: 'error',
    define: { ...clientSettings.define, 'process.env.NODE_ENV': '"development"' },
    build: {
      outDir,
      target: 'esnext',
      minify: false,
      reportCompressedSize: false,
      rolldownOptions: { input: `${root}${GALLERY_PATH}index.html` },
    },
  });
}
