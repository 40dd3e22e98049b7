/*
 * Tests `BrowserStorage` on an in-memory IndexedDB that is replaced before each test. Most tests
 * write through one instance and read through a new one, which has nothing in memory and so shows
 * what has reached the database. Several instances side by side play several tabs. `database()`
 * opens the same store directly, to look at raw records or to plant damaged ones. Later tests take
 * away the database, the encryption or the free space, or make single records unreadable.
 */
import { IDBFactory, IDBKeyRange, IDBObjectStore } from 'fake-indexeddb';
import { createStore, entries, get, promisifyRequest, set } from 'idb-keyval';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { asyncStorage } from '../asyncStorage';
import { bindFakePlatform } from '../fake/fakePlatform';
import { AsyncStorageKey } from '../storageKeys';
import { BrowserStorage } from './BrowserStorage';
import type { SealedText } from './sealing';

const database = () => createStore('zorvan', 'items');
/**
 * `initialize` is not called here, so `getItem` has to load what is stored by itself.
 */
const readAtNextStart = (key: string) => new BrowserStorage().getItem(key);

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  vi.stubGlobal('IDBKeyRange', IDBKeyRange);
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it('keeps a secure item over a restart, encrypted with a key that no script can read', async () => {
  await new BrowserStorage().setItem('token', 'סוד secret', 'secure');

  expect(await readAtNextStart('token')).toBe('סוד secret');
  const sealed = await get<SealedText>('token', database());
  // JSON doesn't show bytes as text, so the cipher text is decoded and searched as well.
  expect(JSON.stringify(sealed) + new TextDecoder().decode(sealed?.cipherText)).not.toContain('secret');
  const keys = (await entries(database())).filter(([, value]) => value instanceof CryptoKey);
  // The sealing key lies in the same store as the items. One `false` in the list means that there
  // is one key, and that it can't be exported.
  expect(keys.map(([, key]) => key.extractable)).toEqual([false]);
});

it('lets go of what only the next start reads', async () => {
  const storage = new BrowserStorage();
  await storage.setItem('answers', 'long', 'secure');
  storage.releaseItem('answers');
  // Releasing an item drops it from memory only: this instance no longer has it, while a new one
  // reads it from the database.
  expect([await storage.getItem('answers'), await readAtNextStart('answers')]).toEqual([undefined, 'long']);
});

it('reads on request what another tab has written since', async () => {
  const [tab, otherTab] = [new BrowserStorage(), new BrowserStorage()];
  await tab.setItem('token', 'old', 'secure');
  await otherTab.setItem('token', 'new', 'secure');
  // `getItem` answers with what this tab itself knows; only `fetchSharedItem` looks at what is
  // stored now.
  expect([await tab.getItem('token'), await tab.fetchSharedItem('token')]).toEqual(['old', 'new']);
});

it('stores changes in the order of their calls, and a read sees them without waiting for the database', async () => {
  const storage = new BrowserStorage();
  // None of the calls is awaited before the next. A secure item has to be encrypted first, so for
  // `replaced` the plain write could overtake it; if writes landed as they became ready, `slow`
  // would be left in the end instead of `quick`.
  const changes = [
    storage.setItem('cleared', 'slow', 'secure'),
    storage.clear(),
    storage.setItem('replaced', 'slow', 'secure'),
    storage.setItem('replaced', 'quick', 'persistent'),
    storage.setItem('removed', 'slow', 'secure'),
    storage.removeItem('removed'),
    storage.setItem('written back', 'kept', 'secure'),
  ];
  const keys = ['cleared', 'replaced', 'removed', 'written back'];
  const expected = [undefined, 'quick', undefined, 'kept'];

  // Read while the changes are still under way, so the answers can't depend on the database having
  // finished.
  expect(await Promise.all(keys.map((key) => storage.getItem(key)))).toEqual(expected);
  await Promise.all(changes);
  expect(await Promise.all(keys.map(readAtNextStart))).toEqual(expected);
});

it('loses nothing when two tabs write their first secure items at once', async () => {
  // Both instances start without a sealing key. If each stored its own, the later key would
  // replace the earlier one, and the item sealed with that could no longer be read.
  await Promise.all(['a', 'b'].map((key) => new BrowserStorage().setItem(key, key, 'secure')));

  expect(await Promise.all(['a', 'b'].map(readAtNextStart))).toEqual(['a', 'b']);
});

describe('a tab whose viewer has been replaced in another tab', () => {
  const replacements = [
    { by: 'a sign-out', replace: (tab: BrowserStorage) => tab.clear(['device']) },
    { by: 'a sign-in', replace: async (tab: BrowserStorage) => void tab.replaceOwner() },
  ];

  /** Two tabs, in the second of which the next viewer has signed in. */
  async function replaceViewer(replace: (tab: BrowserStorage) => Promise<void>) {
    const [tab, otherTab] = [new BrowserStorage(), new BrowserStorage()];
    const onOwnerLost = vi.fn();
    tab.onOwnerLost(onOwnerLost);
    await tab.setItem('token', "the first viewer's", 'secure');
    await tab.setItem('device', 'this one', 'persistent');
    // The other tab loads only after the first viewer's items are stored, so it starts from that
    // viewer's state and then replaces it.
    await otherTab.initialize();
    await replace(otherTab);
    await otherTab.setItem('token', "the next viewer's", 'secure');
    return { tab, otherTab, onOwnerLost };
  }

  describe.each(replacements)('by $by', ({ replace }) => {
    it.each([
      { change: 'write', apply: (tab: BrowserStorage) => tab.setItem('token', 'renewed', 'secure') },
      { change: 'removal', apply: (tab: BrowserStorage) => tab.removeItem('token') },
      { change: 'sign-out', apply: (tab: BrowserStorage) => tab.clear() },
    ])('finds it out by its next $change, which reaches nothing that is stored', async ({ apply }) => {
      // As good as asleep: it hears of nothing.
      vi.stubGlobal('BroadcastChannel', undefined);
      // With no channel between the tabs, the first one can learn of the new viewer only from the
      // database, when it makes its next change.
      const { tab, onOwnerLost } = await replaceViewer(replace);
      const owner = tab.owner;
      await apply(tab);

      // `device` matters for the sign-out: that `clear` names no kept keys, so the item would be
      // gone if the late call had reached the database.
      expect(await Promise.all(['token', 'device'].map(readAtNextStart))).toEqual(["the next viewer's", 'this one']);
      expect(onOwnerLost).toHaveBeenCalledOnce();
      expect(tab.owner).not.toBe(owner);
    });

    it('is told at once, and sees what the next viewer has stored when it starts anew', async () => {
      const { tab, otherTab, onOwnerLost } = await replaceViewer(replace);
      await vi.waitFor(() => expect(onOwnerLost).toHaveBeenCalledOnce());
      // Being told changes nothing in memory. The tab shows the first viewer's items until it is
      // initialized again, and after that it may write once more.
      expect(await tab.getItem('token')).toBe("the first viewer's");

      await tab.initialize();
      expect([tab.owner, await tab.getItem('token')]).toEqual([otherTab.owner, "the next viewer's"]);
      await tab.setItem('token', 'renewed', 'secure');
      expect(await readAtNextStart('token')).toBe('renewed');
    });
  });
});

it('counts as cleared from the first moment of a sign-out, whatever becomes of the page', async () => {
  const [tab, otherTab] = [new BrowserStorage(), new BrowserStorage()];
  await tab.setItem('token', 'secret', 'secure');
  await tab.setItem('device', 'this one', 'persistent');
  await otherTab.initialize();
  await tab.beginClear(['device']);
  // Both tabs still write for the viewer who is being signed out. Neither write may bring the
  // token back, although `clear` itself is never called, as when the page closes in between.
  await tab.setItem('token', 'renewed meanwhile', 'secure');
  await otherTab.setItem('token', 'renewed meanwhile', 'secure');

  expect(await Promise.all(['token', 'device'].map(readAtNextStart))).toEqual([undefined, 'this one']);
  // The next start already reads the token as absent, but its record may be deleted a little
  // later, hence the wait.
  await vi.waitFor(async () => expect((await entries(database())).map(([key]) => key)).not.toContain('token'));
});

it('reads an item that no longer decrypts as absent, and still has the others', async () => {
  await new BrowserStorage().setItem('token', 'secret', 'secure');
  // A sealed text belongs to its key: the same record that decrypts as `token` must fail under
  // another name.
  await set('moved', await get('token', database()), database());
  await set('garbage', null, database());

  expect(await Promise.all(['moved', 'garbage', 'token'].map(readAtNextStart))).toEqual([
    undefined,
    undefined,
    'secret',
  ]);
});

it('leaves out a damaged record, which the next write replaces', async () => {
  const storage = new BrowserStorage();
  await storage.setItem('token', 'secret', 'secure');
  await storage.setItem('reports', 'long', 'persistent');
  const { get: getRecord } = IDBObjectStore.prototype;
  // The read of all records at once fails, so the storage has to read them one by one, where only
  // `reports` fails.
  const getAll = vi.spyOn(IDBObjectStore.prototype, 'getAll').mockImplementation(() => {
    throw new Error('Failed to read large value');
  });
  const getOne = vi.spyOn(IDBObjectStore.prototype, 'get').mockImplementation(function (this: IDBObjectStore, key) {
    if (key === 'reports') throw new Error('Failed to read large value');
    return getRecord.call(this, key);
  });

  const next = new BrowserStorage();
  expect(await Promise.all(['token', 'reports'].map((key) => next.getItem(key)))).toEqual(['secret', undefined]);
  bindFakePlatform({ storage: next });
  // The direct read of the damaged record may reject; `getNewestItem` swallows that and falls back
  // to what the storage has in memory, which is nothing.
  expect(await asyncStorage.getNewestItem('reports')).toBeUndefined();
  await next.setItem('reports', 'new', 'persistent');
  for (const mock of [getAll, getOne]) mock.mockRestore();
  expect(await readAtNextStart('reports')).toBe('new');
});

it.each(['sealing key', 'owner'])('keeps the next sign-in where the %s was damaged', async (what) => {
  const storage = new BrowserStorage();
  await storage.clear();
  await storage.setItem('token', 'lost', 'secure');
  // The store keeps the sealing key under 0 and the owner under 1, beside the items with their
  // text keys.
  const damagedKey = what === 'owner' ? 1 : 0;
  let isDamaged = true;
  const { get: getRecord, delete: deleteRecord } = IDBObjectStore.prototype;
  vi.spyOn(IDBObjectStore.prototype, 'getAll').mockImplementationOnce(() => {
    throw new Error('Failed to read large value');
  });
  vi.spyOn(IDBObjectStore.prototype, 'get').mockImplementation(function (this: IDBObjectStore, key) {
    if (isDamaged && key === damagedKey) throw new Error('Failed to read large value');
    return getRecord.call(this, key);
  });
  vi.spyOn(IDBObjectStore.prototype, 'delete').mockImplementation(function (this: IDBObjectStore, key) {
    // Only a deletion ends the damage. Trying the same record again would go on failing, so the
    // storage has to remove it before it can keep the new token.
    if (key === damagedKey) isDamaged = false;
    return deleteRecord.call(this, key);
  });

  await new BrowserStorage().setItem('token', 'new', 'secure');
  expect(await readAtNextStart('token')).toBe('new');
});

describe('a sign-out where the database did not answer at the start', () => {
  /** As another tab does that the system has suspended in the middle of a change. */
  function blockDatabase(): () => Promise<void> {
    let isBlocked = true;
    const change = database()('readwrite', async (store) => {
      // An IndexedDB transaction ends by itself once it has no more requests. Asking again and
      // again keeps this one open, and other transactions on the store have to wait for it.
      while (isBlocked) await promisifyRequest(store.get('any'));
    });
    return () => {
      isBlocked = false;
      return change;
    };
  }

  async function startUnread() {
    const otherTab = new BrowserStorage();
    for (const key of ['token', AsyncStorageKey.UniqueId]) await otherTab.setItem(key, 'stored', 'secure');
    const onOwnerLost = vi.fn();
    otherTab.onOwnerLost(onOwnerLost);

    // Only the timeouts are faked: the test can run out the storage's waiting time at will, and
    // everything else keeps its usual scheduling.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const release = blockDatabase();
    const tab = new BrowserStorage();
    const starting = tab.initialize();
    // The database is still blocked, so `initialize` has to give up within this time and start
    // without having read anything.
    await vi.advanceTimersByTimeAsync(10_000);
    await starting;
    return { tab, release, onOwnerLost };
  }
  const readStored = () => Promise.all(['token', AsyncStorageKey.UniqueId].map(readAtNextStart));

  afterEach(() => void vi.useRealTimers());

  it("clears what is stored, and keeps the device's identity", async () => {
    const { tab, release, onOwnerLost } = await startUnread();
    await release();
    await tab.clear();
    // No kept keys were passed, yet the device's identity survives, which this tab has never been
    // able to read.
    expect(await readStored()).toEqual([undefined, 'stored']);
    await vi.waitFor(() => expect(onOwnerLost).toHaveBeenCalledOnce());
  });

  it('ends in time, and clears nothing afterwards, when somebody else may have signed in', async () => {
    const { tab, release } = await startUnread();
    const clearing = tab.clear();
    // The clear has to have set its timeout first; time advanced before that would not count for
    // it.
    await vi.waitFor(() => expect(vi.getTimerCount()).toBe(1));
    await vi.advanceTimersByTimeAsync(3000);
    await clearing;
    await release();
    // The clear gave up while the database was blocked. Had its work been left waiting there, it
    // would have run after `release` and removed the token.
    expect(await readStored()).toEqual(['stored', 'stored']);
  });
});

it('without encryption keeps a secure item in memory only, and forgets the value before it', async () => {
  vi.stubGlobal('crypto', {});
  const storage = new BrowserStorage();
  // This value is stored in plain form. The secure write after it can't be stored, but must still
  // remove this one, or the next start would read the outdated token.
  await storage.setItem('token', 'older', 'persistent');
  await storage.setItem('token', 'secret', 'secure');
  await storage.setItem('language', 'he', 'persistent');

  expect(await storage.getItem('token')).toBe('secret');
  expect(await entries(database())).toEqual([['language', 'he']]);
});

it('without a database starts, and works from memory', async () => {
  vi.stubGlobal('indexedDB', undefined);
  const storage = new BrowserStorage();
  await storage.initialize();
  await storage.setItem('token', 'secret', 'secure');
  expect(await storage.getItem('token')).toBe('secret');

  await storage.clear();
  expect(await storage.getItem('token')).toBeUndefined();
});

it('signs out on a full device, in all tabs, which still deletes but stores nothing new', async () => {
  const [storage, otherTab] = [new BrowserStorage(), new BrowserStorage()];
  await storage.initialize();
  storage.replaceOwner();
  await storage.setItem('token', 'secret', 'persistent');
  await storage.setItem('deviceId', 'device', 'persistent');
  await otherTab.initialize();
  const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore) {
    // A full device undoes the whole transaction, not just the one write. Deletions that shared a
    // transaction with a `put` would be lost with it.
    this.transaction.abort();
    throw new DOMException('', 'QuotaExceededError');
  });
  // May fail, as the device takes nothing new; the `clear` that follows must work regardless.
  await storage.beginClear(['deviceId']).catch(() => {});
  await storage.clear(['deviceId']);
  put.mockRestore();
  // There is space again, but this tab still belongs to the viewer who has signed out, so its
  // token must not come back.
  await otherTab.setItem('token', 'renewed', 'persistent');
  expect([await readAtNextStart('token'), await readAtNextStart('deviceId')]).toEqual([undefined, 'device']);
});

it('reports a write that the database refuses, and goes on with the next', async () => {
  const storage = new BrowserStorage();
  // A function can't be cloned into IndexedDB, so the database itself refuses this write.
  const unstorable = (() => {}) as unknown as string;

  await expect(storage.setItem('refused', unstorable, 'persistent')).rejects.toThrow();
  // Changes are stored in the order of their calls, so a failed one must not hold up those behind
  // it.
  await storage.setItem('language', 'he', 'persistent');
  expect(await readAtNextStart('language')).toBe('he');
});
