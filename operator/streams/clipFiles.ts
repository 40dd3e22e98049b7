import { fileURLToPath } from 'node:url';
import type { ClipName, LanguageCode, Rendition, Sheet } from './tracks';
import { layoutOf } from './tracks';

const inClips = (name: string) => fileURLToPath(new URL(`clips/${name}`, import.meta.url));

/** Where `npm run clips` writes and the streams read. */
export const clipFiles = {
  video: (clip: ClipName, rendition: Rendition) => inClips(`${clip}-${rendition.name}.mp4`),
  sound: (language: LanguageCode) => inClips(`sound-${language}.mp4`),
  /** The sheets of one loop: JPEG files, one after the other. */
  thumbnails: (clip: ClipName, sheet: Sheet) => inClips(`${clip}-thumbnails-${layoutOf(sheet)}.mjpeg`),
};
