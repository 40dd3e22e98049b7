/*
 * Saves screenshots of gallery stories, for each chosen device and direction. The gallery is built
 * into a temporary folder and served from there. One browser page per device goes through the
 * directions and their stories: it opens a story, waits until its scripts have settled, then takes
 * a picture of each page the gallery turns to.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import type { Page, Request } from 'playwright-core';
import { chromium } from 'playwright-core';
import { DEVICES } from '../e2e/devices';
import { DIRECTIONS, GALLERY_PATH, GalleryPage } from '../e2e/gallery/GalleryPage';
import { answerFiles, serve } from './applicationServer';
import { buildGallery } from './buildGallery';
import { provideChromiumOrExit } from './chromium';

/** Lets entering animations end and pictures arrive. */
const SETTLE_MS = 400;

/** Answers a function that waits until no script was on its way for `SETTLE_MS`: one lazy chunk may ask for the next. */
function watchScripts(page: Page): () => Promise<void> {
  const pending = new Set<Request>();
  let hasOneEnded = false;
  const end = (request: Request) => {
    // Requests of other kinds end here too, but `delete` answers true only for a script noted
    // above, so a picture doesn't prolong the wait.
    if (pending.delete(request)) hasOneEnded = true;
  };
  page.on('request', (request) => request.resourceType() === 'script' && pending.add(request));
  page.on('requestfinished', end);
  page.on('requestfailed', end);

  return async () => {
    do {
      // Cleared before each wait: a script that ends during it may ask for another, so one more
      // quiet spell must follow even when nothing is pending.
      hasOneEnded = false;
      await page.waitForTimeout(SETTLE_MS);
    } while (hasOneEnded || pending.size > 0);
  };
}

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { device: { type: 'string', default: 'tv,phone' }, dir: { type: 'string', default: 'ltr,rtl' } },
});
const [folder, ...names] = positionals;
/**
 * Unknown names are dropped silently: `tv,fridge` gives `tv` alone, and only an empty choice leads
 * to the usage text.
 */
const devices = Object.values(DEVICES).filter(({ device }) => values.device.split(',').includes(device));
const directions = DIRECTIONS.filter((direction) => values.dir.split(',').includes(direction));
if (!folder || devices.length === 0 || directions.length === 0) {
  console.error('Usage: <folder> [Group | Group/Story …] [--device tv,desktop,phone,tablet] [--dir ltr,rtl]');
  process.exit(1);
}

const files = await mkdtemp(join(tmpdir(), 'gallery-'));
await buildGallery(files);
const server = await serve([answerFiles(files)]);
const browser = await chromium.launch({ executablePath: provideChromiumOrExit() });
try {
  for (const { device, browser: options } of devices) {
    const page = await browser.newPage(options);
    const gallery = new GalleryPage(page, `${server.url}/${GALLERY_PATH}`, device);
    const settle = watchScripts(page);
    for (const direction of directions) {
      for (const story of await gallery.listStories(names)) {
        await gallery.open(story, direction);
        await settle();
        let number = 1;
        do {
          // A story `Kit/Button` gives `Kit-Button.phone.ltr.1.png`, and its next page ends in
          // `.2.png`.
          const path = join(folder, `${story.replace(/\W+/g, '-')}.${device}.${direction}.${number++}.png`);
          await page.screenshot({ path });
          console.log(path);
        } while (await gallery.turnPage());
      }
    }
    for (const error of gallery.errors) console.error(`${device}: ${error}`);
    // Exiting here would skip the remaining devices and the cleanup in `finally`.
    if (gallery.errors.length > 0) process.exitCode = 1;
    await page.close();
  }
} finally {
  await Promise.all([browser.close(), server.close(), rm(files, { recursive: true })]);
}
