import type { Display, ImageFormatSupport } from '../device';
import { withWebStorage } from './webStorage';

const ONE_PIXEL_WEBP = 'data:image/webp;base64,UklGRiIAAABXRUJQVlA4IBYAAAAwAQCdASoBAAEADsD+JaQAA3AAAAAA';
const ONE_PIXEL_AVIF =
  'data:image/avif;base64,AAAAIGZ0eXBhdmlmAAAAAGF2aWZtaWYxbWlhZk1BMUEAAADrbWV0YQAAAAAAAAAhaGRscgAAAAAAAAAAcGljdAAAAAAAAAAAAAAAAAAAAAAOcGl0bQAAAAAAAQAAAB5pbG9jAAAAAEQAAAEAAQAAAAEAAAETAAAAIAAAAChpaW5mAAAAAAABAAAAGmluZmUCAAAAAAEAAGF2MDFDb2xvcgAAAABqaXBycAAAAEtpcGNvAAAAFGlzcGUAAAAAAAAAAQAAAAEAAAAQcGl4aQAAAAADCAgIAAAADGF2MUOBIAAAAAAAE2NvbHJuY2x4AAEADQAGgAAAABdpcG1hAAAAAAAAAAEAAQQBAoMEAAAAKG1kYXQSAAoHOAAGkBDQaTITE8JjJoAA8IAAAABIWRQ/+8RFoA==';

function canDecode(source: string): Promise<boolean> {
  return new Promise((resolve) => {
    const image = new Image();
    image.onload = () => resolve(image.width > 0);
    image.onerror = () => resolve(false);
    image.src = source;
  });
}

async function probeImageFormats(): Promise<ImageFormatSupport> {
  const [webp, avif] = await Promise.all([canDecode(ONE_PIXEL_WEBP), canDecode(ONE_PIXEL_AVIF)]);
  return { webp, avif };
}

let imageFormats: Promise<ImageFormatSupport> | undefined;

export const browserDisplay: Display = {
  getPixelRatio: () => window.devicePixelRatio,
  getScreenSize: () => ({ width: window.screen.width, height: window.screen.height }),
  async prefetchImage(url) {
    if (!(await canDecode(url))) throw new Error('The picture did not load');
  },
  getImageFormatsSupported() {
    imageFormats ??= probeImageFormats();
    return imageFormats;
  },
  // Read by the script of index.html, which can't wait for the database.
  keepLoadingPicture: (url = '', spinnerColor = '') =>
    withWebStorage('localStorage', (storage) => {
      storage.setItem('loadingPicture', url);
      storage.setItem('loadingSpinner', spinnerColor);
    }),
};
