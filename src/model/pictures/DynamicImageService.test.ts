import { createHmac } from 'node:crypto';
import { expect, it } from 'vitest';
import { DynamicImageService } from './DynamicImageService';
import { ImageFormats } from './ImageFormats';
import type { PictureOptions } from './Picture';
import { PictureMode } from './Picture';
import { pictureFilters } from './pictureFilters';

const url = 'https://cdn.example/a b.jpg';
const size = { width: 300, height: 200 };

it.each<[PictureOptions, string]>([
  [{ size }, '300x200/filters:format(webp)'],
  [{ size, mode: PictureMode.BOX }, 'fit-in/300x200/filters:format(webp)'],
  [
    { size, mode: PictureMode.FIT, filters: [pictureFilters.fillBlur] },
    'fit-in/300x200/filters:upscale():fill(blur):format(webp)',
  ],
  [
    { size, mode: PictureMode.STRETCH, filters: [pictureFilters.grayscale] },
    '300x200/filters:grayscale():stretch():format(webp)',
  ],
  [{ size: { width: 0, height: 0 }, mode: PictureMode.FIT }, 'filters:format(webp)'],
])('writes %j as %s', (options, operations) => {
  const service = new DynamicImageService('https://images.example/');
  service.setImageFormat(ImageFormats.WEBP);
  expect(service.getPictureUrl({ url, ...options })).toBe(
    `https://images.example/unsafe/${operations}/cdn.example/a%20b.jpg`,
  );
});

it('signs each path with the key, in the Base64 that an address can carry', () => {
  const service = new DynamicImageService('https://images.example', { securityKey: 'clé' });
  for (let width = 1; width <= 20; width++) {
    const path = `${width}x0/cdn.example/a%20b.jpg`;
    const signature = `${createHmac('sha1', 'clé').update(path).digest('base64url')}=`;
    expect(service.getPictureUrl({ url, size: { width, height: 0 } })).toBe(
      `https://images.example/${signature}/${path}`,
    );
  }
});

it('leaves the address as it is for a local image, and without a server', () => {
  expect(new DynamicImageService('https://images.example').getPictureUrl({ url: '/logo.png', size })).toBe('/logo.png');
  expect(new DynamicImageService().getPictureUrl({ url, size })).toBe(url);
});

it.each(['file:/a/b.png', 'file:///a/b.png', '/a/b.png', 'content://a/b.png'])('sends %s when told to', (local) => {
  const service = new DynamicImageService('https://images.example', { ignoreLocalResources: false });
  expect(service.getPictureUrl({ url: local })).toBe('https://images.example/unsafe/a/b.png');
});

it('keeps the format of the source where it is told one that it does not know', () => {
  const service = new DynamicImageService('https://images.example', { smartEnabled: true, imageFormat: 'avif' });
  const getUrl = () => service.getPictureUrl({ url, size });
  expect(getUrl()).toBe('https://images.example/unsafe/300x200/smart/filters:format(avif)/cdn.example/a%20b.jpg');
  service.setImageFormat('gif');
  expect(getUrl()).toBe('https://images.example/unsafe/300x200/smart/cdn.example/a%20b.jpg');
});

it('encodes a whole character, and does not fail on half of one', () => {
  const service = new DynamicImageService('https://images.test');
  expect(service.getPictureUrl({ url: 'https://a.test/\u{1f3ac}\ud83c.png' })).toBe(
    'https://images.test/unsafe/a.test/%F0%9F%8E%AC%EF%BF%BD.png',
  );
});
