import { expect, it, vi } from 'vitest';
import { asyncStorage } from '../../platform/asyncStorage';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { createBackOfficeStage } from '../../testing/backOfficeStage';
import { signOut } from './signOut';

it("keeps the device's identity through a sign-out that the disk refuses and that is then tried again", async () => {
  const { storage } = createBackOfficeStage();
  storage.items.set(AsyncStorageKey.UniqueId, 'device');
  vi.spyOn(storage, 'clear').mockImplementationOnce(async () => {
    storage.items.clear();
    throw new Error('The disk is busy');
  });

  await expect(signOut([asyncStorage])).rejects.toThrow('The disk is busy');
  await signOut([asyncStorage]);
  expect(storage.items.get(AsyncStorageKey.UniqueId)).toBe('device');
});
