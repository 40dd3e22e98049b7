import { fileURLToPath } from 'node:url';
import type { ClipName, LanguageCode, Rendition } from './tracks';

const inClips = (name: string) => fileURLToPath(new URL(`clips/${name}`, import.meta.url));

/** Where `npm run clips` writes and the streams read. */
export const clipFiles = {
  video: (clip: ClipName, rendition: Rendition) => inClips(`${clip}-${rendition.name}.mp4`),
  sound: (language: LanguageCode) => inClips(`sound-${language}.mp4`),
  thumbnails: (clip: ClipName) => inClips(`${clip}-thumbnails.jpg`),
};
