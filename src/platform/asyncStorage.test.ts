/*
 * Runs the storage wrappers on a fake platform that is bound anew before each test. They cover
 * values kept as JSON, changes made on top of what other tabs have left, and settings whose prefix
 * can change between two calls. Where a test needs another tab or a turn between tabs, it puts
 * that function on the fake storage itself.
 */
import { beforeEach, expect, it } from 'vitest';
import { asyncStorage, createLocalSettings, Storage } from './asyncStorage';
import { bindFakePlatform } from './fake/fakePlatform';
import { platformServices } from './platformServices';

beforeEach(() => void bindFakePlatform());

// Falsy values are the risk, because the reader takes an empty text for an absent item. As JSON
// they are not empty: 0 is stored as the text `0`, and false as `false`.
it.each([false, 0, '', { volume: 1 }])('gives the stored value %j back', async (value) => {
  const storage = new Storage('tag');
  expect(await storage.get()).toBeUndefined();
  await storage.save(value);
  expect(await storage.get()).toEqual(value);
});

it('changes what another tab has left, one after the other', async () => {
  const { storage: device } = platformServices;
  const ofOtherTab = JSON.stringify(['theirs']);
  // The other tab's list is seen until this one has written. If both changes read before either
  // wrote, the second would drop what the first has added.
  Object.assign(device, { fetchSharedItem: async () => (await device.getItem('list')) ?? ofOtherTab });
  const storage = new Storage('list');
  const add = (item: string) => storage.change((stored) => [...[stored].flat(), item]);
  await Promise.all(['first', 'second'].map(add));
  expect(await storage.get()).toEqual(['theirs', 'first', 'second']);
});

it('changes an item while a slow sign-in has its turn', async () => {
  const held = new Set<string>();
  const holdTurn = async (name: string) => {
    // Whoever asks for a name that is already held waits for ever.
    if (held.has(name)) await new Promise(() => {});
    held.add(name);
    return () => held.delete(name);
  };
  Object.assign(platformServices.storage, { holdTurn });
  // Holds the default turn without end. The change still gets through because `Storage` takes its
  // turn under its own key, `list`.
  void asyncStorage.takeTurn(() => new Promise(() => {}));
  const storage = new Storage('list');
  await storage.change(() => ['changed']);
  expect(await storage.getNewest()).toEqual(['changed']);
});

it('reads as persistent what a sign-out wrote back as secure', async () => {
  await asyncStorage.setSecureItem('cachedStyling', 'dark');
  expect(await asyncStorage.getPersistentItem('cachedStyling')).toBe('dark');
});

it('follows the prefix, and rejects instead of throwing when there is none', async () => {
  let customer = 'a';
  const settings = createLocalSettings(() => {
    if (!customer) throw new Error('No customer');
    return `CUSTOMER_${customer}_`;
  });
  await settings.set('profile', '1');
  expect(await settings.get('profile')).toBe('1');
  customer = 'b';
  expect(await settings.get('profile')).toBeUndefined();
  // The prefix function throws now. It is called inside an async function, so the error comes out
  // as a rejection.
  customer = '';
  await expect(settings.get('profile')).rejects.toThrow('No customer');
});
