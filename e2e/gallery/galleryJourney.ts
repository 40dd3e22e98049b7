import { test as base, expect } from '@playwright/test';
import { answerFiles, serve } from '../../scripts/applicationServer';
import type { JourneyOptions } from '../journey';
import { obtainPage } from '../pages';
import { Viewer } from '../viewer';
import { GALLERY_PATH, GalleryPage } from './GalleryPage';

export const test = base.extend<Pick<JourneyOptions, 'device'> & { gallery: GalleryPage; viewer: Viewer }>({
  device: ['tv', { option: true }],

  async gallery({ page, device }, use) {
    const server = await serve([answerFiles(await obtainPage('gallery'))]);
    const gallery = new GalleryPage(page, `${server.url}/${GALLERY_PATH}`, device);
    await use(gallery);
    await server.close();
    expect(gallery.errors, 'errors in the gallery').toEqual([]);
  },

  viewer: ({ page, device }, use) => use(new Viewer(page, '', device)),
});

export { expect };
