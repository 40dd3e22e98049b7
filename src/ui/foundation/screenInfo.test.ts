import { expect, it, onTestFinished, vi } from 'vitest';
import { BuildPlatform } from '../../platform/buildPlatform';
import { onDevice } from '../../testing/onDevice';

const { Tizen, Web } = BuildPlatform;

it.each([
  { what: 'fills any television', platform: Tizen, window: [960, 540], scale: 0.5, units: 1920 },
  { what: 'fills a large window of a desktop', platform: Web, window: [1440, 810], scale: 0.75, units: 1920 },
  { what: 'stays readable in a small one', platform: Web, window: [960, 540], scale: 0.6, units: 1600 },
  { what: 'grows with the browser’s zoom', platform: Web, window: [1152, 648], zoom: 1.25, scale: 0.75, units: 1536 },
  { what: 'keeps its size beside a panel', platform: Web, window: [1440, 810], panel: 480, scale: 0.75, units: 1920 },
  { what: 'grows there too', platform: Web, window: [1152, 648], zoom: 1.25, panel: 480, scale: 0.722, units: 1595 },
  { what: 'grows only as long as all has room', platform: Web, window: [480, 270], zoom: 3, scale: 0.341, units: 1408 },
])('$what', async ({ platform, window: [width = 0, height = 0], scale, units, zoom = 1, panel = 0 }) => {
  await onDevice(platform);
  vi.stubGlobal('window', {
    innerWidth: width,
    innerHeight: height,
    outerWidth: width * zoom + panel,
    outerHeight: height * zoom + 90,
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  const { getBaseSize } = await import('./screenInfo');
  const base = getBaseSize({ width, height });
  expect(base.width).toBe(units);
  expect(base.scale).toBeCloseTo(scale, 3);
});
