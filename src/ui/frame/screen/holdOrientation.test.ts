// @vitest-environment jsdom
import { expect, it } from 'vitest';
import type { DeviceOrientation, ScreenOrientation } from '../../../platform/screenOrientation';
import { holdOrientation } from './holdOrientation';
import type { ScreenProps } from './screenProps';

/** jsdom's window lies on its long side. */
function holdDevice(held: DeviceOrientation) {
  const locks: string[] = [];
  let turn: (orientation: DeviceOrientation) => void = () => {};
  const service: ScreenOrientation = {
    lock: (lock) => void locks.push(lock),
    unlock: () => void locks.push('none'),
    getDeviceOrientation: async () => held,
    onDeviceOrientationChange(listener) {
      turn = listener;
      return () => {
        turn = () => {};
      };
    },
  };
  return { service, locks, turn: (orientation: DeviceOrientation) => turn(orientation) };
}

it.each<{
  allowed: ScreenProps['allowedOrientations'];
  initial?: 'portrait' | 'landscape';
  held: string;
  locks: string[];
}>([
  { allowed: 'portrait', held: 'PORTRAIT', locks: ['portrait'] },
  { allowed: 'all', held: 'PORTRAIT', locks: ['none'] },
  { allowed: 'landscape', held: 'PORTRAIT', locks: ['landscapeLeft', 'landscapeRight'] },
  { allowed: 'landscape', held: 'FACE-UP', locks: ['landscape', 'landscapeRight'] },
  { allowed: 'all', initial: 'landscape', held: 'PORTRAIT', locks: ['landscapeLeft', 'none', 'none'] },
])('allows $allowed, at first $initial, on a device held $held: $locks', async ({ allowed, initial, held, locks }) => {
  const device = holdDevice(held);
  const stop = holdOrientation(device.service, { allowedOrientations: allowed, initialOrientation: initial });
  await Promise.resolve();
  device.turn('UNKNOWN');
  device.turn('LANDSCAPE-RIGHT');
  stop();
  device.turn('LANDSCAPE-LEFT');
  expect(device.locks).toEqual(locks);
});

it('leaves the lock to the next screen, even if the device answers late', async () => {
  const { service, locks } = holdDevice('PORTRAIT');
  holdOrientation(service, { allowedOrientations: 'landscape' })();
  await Promise.resolve();
  expect(locks).toEqual([]);
});
