import { isWebTV } from '../../platform/flags';
import { platformServices } from '../../platform/platformServices';
import { modelContext } from '../ModelContext';
import type { MediaType } from '../media/mediaTypes';
import type { Picture, PictureType, Size } from './Picture';

const WIDEST_REQUEST_PX = 3840;

/** From layout units to the device pixels to ask for. */
export function getPicturePreferredSize({ width, height }: Size): Size {
  const pixelRatio = platformServices.display.getPixelRatio();
  const factor = Math.min(isWebTV ? Math.min(pixelRatio, 1) : pixelRatio, WIDEST_REQUEST_PX / width);
  return { width: Math.round(width * factor), height: Math.round(height * factor) };
}

/** The pictures of the first configured purpose that has any; else all of them. */
export function getConfiguredPictures(
  pictures: readonly Picture[],
  mediaType: MediaType,
  pictureType: PictureType,
): readonly Picture[] {
  for (const purpose of modelContext.configuration.getPictureTypes(mediaType, pictureType)) {
    const wanted = purpose.toLowerCase();
    const group = pictures.filter((picture) => picture.type.toLowerCase() === wanted);
    if (group.length > 0) return group;
  }
  return pictures;
}

type PictureFinder = (pictures: readonly Picture[], target: Size) => Picture | undefined;

export type PictureSearchStrategy = readonly PictureFinder[];

const defaultPictureSearchStrategy: PictureSearchStrategy = [findByResolution, findByAspectRatio, findByStuffing];

export const orientationBasedPictureSearchStrategy: PictureSearchStrategy = [
  findByResolution,
  findByAspectRatio,
  findByOrientation,
  findByStuffing,
];

export function getBestMatchingPicture(
  pictures: readonly Picture[],
  size: Size,
  strategy = defaultPictureSearchStrategy,
): Picture | undefined {
  for (const find of strategy) {
    const picture = find(pictures, size);
    if (picture) return picture;
  }
  return undefined;
}

function findByResolution(pictures: readonly Picture[], target: Size): Picture | undefined {
  return pictures.find(({ width, height }) => width === target.width && height === target.height);
}

function findByAspectRatio(pictures: readonly Picture[], target: Size): Picture | undefined {
  const side = governingSide(target);
  const alike = pictures.filter((picture) => aspectRatio(picture) === aspectRatio(target));
  return least(preferLargeEnough(alike, target), (picture) => Math.abs(picture[side] - target[side]));
}

function findByOrientation(pictures: readonly Picture[], target: Size): Picture | undefined {
  const alike = pictures.filter((picture) => picture.height > 0 && governingSide(picture) === governingSide(target));
  return least(preferLargeEnough(alike, target), (picture) => Math.abs(aspectRatio(picture) - aspectRatio(target)));
}

function findByStuffing(pictures: readonly Picture[], target: Size): Picture | undefined {
  const large = pictures.filter(({ width, height }) => width >= target.width || height >= target.height);
  const emptyArea = (picture: Picture) => stuffing(picture, target);
  return large.length > 0 ? least(large, emptyArea, area) : least(pictures, emptyArea, (picture) => -area(picture));
}

/** What stays empty of the target when the picture just fits inside: all of it when its size is unknown. */
function stuffing(picture: Picture, target: Size): number {
  if (area(picture) === 0) return area(target);
  const scale = Math.min(target.width / picture.width, target.height / picture.height);
  // Rounded, or pictures of the same shape would differ by the noise of the division.
  return Math.round(area(target) - area(picture) * scale * scale);
}

function preferLargeEnough(pictures: readonly Picture[], target: Size): readonly Picture[] {
  const side = governingSide(target);
  const large = pictures.filter((picture) => picture[side] >= target[side]);
  return large.length > 0 ? large : pictures;
}

type Measure = (picture: Picture) => number;

function least(pictures: readonly Picture[], measure: Measure, tieBreaker: Measure = () => 0): Picture | undefined {
  let best: Picture | undefined;
  for (const picture of pictures) {
    if (!best || (measure(picture) - measure(best) || tieBreaker(picture) - tieBreaker(best)) < 0) best = picture;
  }
  return best;
}

function governingSide({ width, height }: Size): keyof Size {
  return width > height ? 'width' : 'height';
}

function aspectRatio({ width, height }: Size): number {
  return width / height;
}

function area({ width, height }: Size): number {
  return width * height;
}
