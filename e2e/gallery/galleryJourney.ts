import { test as base, expect } from '@playwright/test';
import { answerFiles, serve } from '../../scripts/applicationServer';
import type { JourneyOptions } from '../journey';
import { obtainPage } from '../pages';
import { GALLERY_PATH, GalleryPage } from './GalleryPage';

export const test = base.extend<Pick<JourneyOptions, 'device'> & { gallery: GalleryPage }, { galleryUrl: string }>({
  device: ['tv', { option: true }],

  galleryUrl: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
    async ({}, use) => {
      const server = await serve([answerFiles(await obtainPage('gallery'))]);
      await use(`${server.url}/${GALLERY_PATH}`);
      await server.close();
    },
    { scope: 'worker', timeout: 120_000 },
  ],

  async gallery({ page, galleryUrl, device }, use) {
    const gallery = new GalleryPage(page, galleryUrl, device);
    await use(gallery);
    expect(gallery.errors, 'errors in the gallery').toEqual([]);
  },
});

export { expect };
