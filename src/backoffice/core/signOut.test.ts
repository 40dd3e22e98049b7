import { IDBFactory, IDBKeyRange, IDBObjectStore } from 'fake-indexeddb';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { asyncStorage } from '../../platform/asyncStorage';
import { BrowserStorage } from '../../platform/browser/BrowserStorage';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { AsyncStorageKey } from '../../platform/storageKeys';
import { ReportersBuilder } from '../../reporting/ReportersBuilder';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { boProxy } from './boProxy';
import { signOut } from './signOut';

const KEYS = ['sign-in', AsyncStorageKey.UniqueId];
const readAtNextStart = () => Promise.all(KEYS.map((key) => new BrowserStorage().getItem(key)));

beforeEach(async () => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  vi.stubGlobal('IDBKeyRange', IDBKeyRange);
  bindFakePlatform({ storage: new BrowserStorage() });
  bindFakeMiddleware({ configuration: {} });
  boProxy.reportersBuilder = new ReportersBuilder();
  for (const key of KEYS) await asyncStorage.setSecureItem(key, 'stored');
});
afterEach(() => {
  vi.unstubAllGlobals();
  boProxy.reportersBuilder = undefined;
});

it('has the device forget the viewer, and nothing else, before anybody is told', async () => {
  const tell = vi.spyOn(boProxy.reporter, 'handleBeforeLogoutEvent').mockReturnValue(new Promise(() => {}));
  const sendUnsent = vi.fn(() => new Promise<void>(() => {}));
  void signOut([asyncStorage], { sendUnsent });
  await vi.waitFor(() => expect([tell.mock.calls, sendUnsent.mock.calls]).toEqual([[[]], [[]]]));
  expect(await readAtNextStart()).toEqual([undefined, 'stored']);
});

it("keeps the device's identity through a sign-out that the disk refuses and that is then tried again", async () => {
  const busy = vi.spyOn(IDBObjectStore.prototype, 'getAllKeys').mockImplementation(() => {
    throw new Error('The disk is busy');
  });
  await expect(signOut([asyncStorage], null)).rejects.toThrow('The disk is busy');
  busy.mockRestore();
  await signOut([asyncStorage], null);
  expect(await readAtNextStart()).toEqual([undefined, 'stored']);
});
