import { writeFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import { chromium } from 'playwright-core';
import { build } from 'vite';
import type { Device } from '../e2e/devices';
import { DEVICES } from '../e2e/devices';
import { Viewer } from '../e2e/viewer';
import { startOperator } from '../operator/startOperator';
import { serveApplication } from './applicationServer';
import { provideChromiumOrExit } from './chromium';

const FILE = 'docs/picture.webp';

/** As wide as the page of a repository, which a good screen shows with two pixels for each. */
const SIZE = { width: 900, height: 680 };
const PIXEL_RATIO = 2;

/** An evening. Programmes follow from the time, so they are the same in every picture. */
const NOW_MS = Date.UTC(2027, 0, 8, 20, 14);

/** Lets a screen draw itself, and pictures fade in. */
const SETTLE_MS = 2000;

interface Screen {
  readonly device: Device;
  /** Where it stands, over those before it. */
  readonly style: string;
  /** The way to it from the home screen. */
  open?(viewer: Viewer, page: Page): Promise<void>;
}

const SCREENS: readonly Screen[] = [
  { device: 'tv', style: 'left: 50px; top: 8px; width: 790px' },
  {
    device: 'tv',
    style: 'left: 12px; top: 361px; width: 538px',
    async open(viewer, page) {
      await viewer.chooseInMenu('epg');
      await page.getByTestId('screen_epg').locator('video').waitFor();
    },
  },
  {
    device: 'phone',
    style: 'left: 668px; top: 202px; width: 212px',
    async open(_viewer, page) {
      // The banner's tiles are still being placed.
      await page.waitForTimeout(SETTLE_MS);
      await page.getByLabel('The Zelmont Protocol').first().tap();
    },
  },
];

/** Those below ask for their pictures when the viewer comes near. */
const areThoseInSightComplete = () =>
  [...document.images].every((image) => {
    const { top, right, bottom, left } = image.getBoundingClientRect();
    return image.complete || bottom < 0 || top > innerHeight || right < 0 || left > innerWidth;
  });

/** No background: it stands on light pages and on dark ones. */
const STYLES = `
  img {
    position: absolute; border: 5px solid #2b2f36; border-radius: 12px; outline: 1px solid #7a818c;
    outline-offset: -1px; box-shadow: 0 4px 12px #0007;
  }
  .phone { border-radius: 28px }
`;

await build({ logLevel: 'warn' });
const startMs = Date.now();
const operator = await startOperator({ clock: { nowMs: () => NOW_MS + Date.now() - startMs } });
// Banners show their still pictures.
operator.deployOverride.Playback = { AutoPlaybackDelay: 600_000 };
const application = await serveApplication(operator);
const browser = await chromium.launch({ executablePath: provideChromiumOrExit() });

async function photograph({ device, style, open }: Screen): Promise<string> {
  const options = { ...DEVICES[device].browser, deviceScaleFactor: PIXEL_RATIO, locale: 'en', timezoneId: 'UTC' };
  const page = await browser.newPage(options);
  await page.clock.setSystemTime(NOW_MS);
  const viewer = new Viewer(page, application.url, device);
  await viewer.open();
  await viewer.signIn();
  await viewer.tiles.first().waitFor();
  await open?.(viewer, page);
  await page.waitForTimeout(SETTLE_MS);
  await page.waitForFunction(areThoseInSightComplete);
  await page.waitForTimeout(SETTLE_MS);
  const photograph = await page.screenshot();
  await page.close();
  return `<img class="${device}" style="${style}" src="data:image/png;base64,${photograph.toString('base64')}">`;
}

try {
  const photographs: string[] = [];
  for (const screen of SCREENS) photographs.push(await photograph(screen));
  const page = await browser.newPage({ viewport: SIZE });
  await page.setContent(`<style>${STYLES}</style>${photographs.join('')}`);
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 0 } });
  const clip = { x: 0, y: 0, ...SIZE, scale: PIXEL_RATIO };
  const { data } = await devTools.send('Page.captureScreenshot', { format: 'webp', quality: 92, clip });
  await writeFile(FILE, data, 'base64');
} finally {
  await Promise.all([browser.close(), application.close(), operator.close()]);
}
