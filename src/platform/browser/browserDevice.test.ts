// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { onDevice } from '../../testing/onDevice';
import { BuildPlatform } from '../buildPlatform';

const LINUX = 'Mozilla/5.0 (X11; Linux x86_64) AppleWebKit/537.36 Chrome/140.0 Safari/537.36';

it('names the devices of a household apart, also where they have the same browser', async () => {
  // The same user agent for all five, so that only the platform can make the names differ.
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(LINUX);
  const { Web, PhoneBrowser, TabletBrowser, STBBrowser, Tizen } = BuildPlatform;
  const names: string[] = [];
  for (const platform of [Web, PhoneBrowser, TabletBrowser, STBBrowser, Tizen]) {
    const { storage } = await onDevice(platform);
    // Imported inside the loop because the module takes its flags from an import, which at the top
    // would be evaluated before any platform is chosen.
    const { createBrowserDevice } = await import('./browserDevice');
    names.push(await createBrowserDevice(storage).getDeviceName());
  }
  // The set-top box counts as a TV but keeps its browser; only a smart TV leaves it out.
  expect(names).toEqual([
    'Computer (Chrome, Linux)',
    'Phone (Chrome, Linux)',
    'Tablet (Chrome, Linux)',
    'TV (Chrome, Linux)',
    'TV (Linux)',
  ]);
});
