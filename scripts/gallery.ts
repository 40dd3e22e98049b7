import { createServer } from 'vite';
import { GALLERY_PATH } from '../e2e/gallery/GalleryPage';

// On a port of its own, so that the language which the gallery stores is not the application's.
const server = await createServer({ server: { host: '127.0.0.1', port: Number(process.env.PORT ?? 6006) } });
await server.listen();
console.log(`The component gallery: ${server.resolvedUrls?.local[0]}${GALLERY_PATH}`);
