import { test as base, expect } from '@playwright/test';
import { serveGallery } from '../../scripts/galleryServer';
import type { JourneyOptions } from '../journey';
import { GalleryPage } from './GalleryPage';

export const test = base.extend<Pick<JourneyOptions, 'device'> & { gallery: GalleryPage }, { galleryUrl: string }>({
  device: ['tv', { option: true }],

  galleryUrl: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const server = await serveGallery();
      await use(server.url);
      await server.close();
    },
    { scope: 'worker' },
  ],

  async gallery({ page, galleryUrl, device }, use) {
    const gallery = new GalleryPage(page, galleryUrl, device);
    await use(gallery);
    expect(gallery.errors, 'errors in the gallery').toEqual([]);
  },
});

export { expect };
