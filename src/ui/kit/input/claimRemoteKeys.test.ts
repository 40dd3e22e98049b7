import { expect, test, vi } from 'vitest';
import { claimRemoteKeys } from './claimRemoteKeys';

test('asks for the keys that do something, also after one was refused', () => {
  const registerKey = vi.fn().mockImplementationOnce(() => {
    throw new Error('NotSupportedError');
  });
  const keys = [
    { name: 'MediaPlayPause', code: 10252 },
    { name: 'VolumeUp', code: 447 },
    { name: 'Guide', code: 458 },
    { name: '7', code: 55 },
  ];
  claimRemoteKeys({ getSupportedKeys: () => keys, registerKey });
  expect(registerKey.mock.calls.flat()).toEqual(['MediaPlayPause', 'Guide', '7']);
});
