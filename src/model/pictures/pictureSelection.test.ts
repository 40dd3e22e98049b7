import { expect, it } from 'vitest';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { MediaType } from '../media/mediaTypes';
import { Picture, PictureType } from './Picture';
import {
  getBestMatchingPicture,
  getConfiguredPictures,
  getPicturePreferredSize,
  orientationBasedPictureSearchStrategy,
} from './pictureSelection';

const target = { width: 320, height: 180 };

function picturesOf(sizes: string): Picture[] {
  return sizes.split(' ').map((size) => new Picture('', size, ...size.split('x').map(Number)));
}

it.each([
  ['the exact size', '640x360 320x180', '320x180'],
  ['the same shape over the same width', '320x240 640x360', '640x360'],
  ['the smallest of its shape that is large enough', '1280x720 304x171 640x360', '640x360'],
  ['the largest of its shape when all are too small', '32x18 160x90', '160x90'],
  ['the one that leaves least empty', '400x600 400x300 100x57', '400x300'],
  ['the lighter of two that leave the same empty', '1000x750 400x300', '400x300'],
  ['the sharper of two small ones', '40x30 120x90', '120x90'],
  ['a known size over an unknown one', '0x0 40x30', '40x30'],
  ['an unknown size over nothing', '0x0', '0x0'],
])('picks %s', (_, sizes, best) => {
  expect(getBestMatchingPicture(picturesOf(sizes), target)?.url).toBe(best);
});

it('keeps to the orientation when the strategy asks for it', () => {
  const pictures = picturesOf('500x500 4000x400');
  expect(getBestMatchingPicture(pictures, target)?.url).toBe('500x500');
  expect(getBestMatchingPicture(pictures, target, orientationBasedPictureSearchStrategy)?.url).toBe('4000x400');
});

it('takes the first configured purpose that has pictures, whatever its case, or else all', () => {
  bindFakeModelContext({ configuration: { getPictureTypes: () => ['banner', 'Iconic', 'logo'] } });
  const choose = (...types: string[]) =>
    getConfiguredPictures(
      types.map((type) => new Picture(type, '')),
      MediaType.Title,
      PictureType.Tile,
    ).map(({ type }) => type);
  expect(choose('logo', 'ICONIC', 'iconic')).toEqual(['ICONIC', 'iconic']);
  expect(choose('vertical', 'cta')).toEqual(['vertical', 'cta']);
});

it('asks for device pixels, and never for more than 3840 across', () => {
  bindFakePlatform({
    display: {
      prefetchImage: async () => {},
      getPixelRatio: () => 3,
      getScreenSize: () => ({ width: 390, height: 844 }),
      getImageFormatsSupported: async () => ({ webp: true, avif: true }),
    },
  });
  expect(getPicturePreferredSize({ width: 100.5, height: 50 })).toEqual({ width: 302, height: 150 });
  expect(getPicturePreferredSize({ width: 1920, height: 1080 })).toEqual({ width: 3840, height: 2160 });
});
