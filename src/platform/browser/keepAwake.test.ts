/*
 * Checks keepAwake against a bare event target as the page and a wake lock that notes its
 * releases. A lock counts as held until its release has been called.
 */
import { expect, it, vi } from 'vitest';
import { keepAwake } from './keepAwake';

it('asks again at each return to the page, and holds nothing after its end', async () => {
  const page = Object.assign(new EventTarget(), { hidden: false });
  const locks: { release: () => Promise<void> }[] = [];
  const held = () => locks.filter(({ release }) => vi.mocked(release).mock.calls.length === 0).length;
  const request = async () => {
    const lock = { release: vi.fn(async () => {}) };
    locks.push(lock);
    return lock;
  };
  vi.stubGlobal('document', page);
  vi.stubGlobal('navigator', { wakeLock: { request } });
  const show = (isShown: boolean) => {
    page.hidden = !isShown;
    page.dispatchEvent(new Event('visibilitychange'));
  };

  const release = keepAwake();
  await vi.waitFor(() => expect(locks).toHaveLength(1));
  show(false);
  // The browser itself lets go of a hidden page's.
  await locks[0]?.release();
  show(true);
  expect(locks).toHaveLength(2);
  // Before the browser has answered.
  release();
  // At its end keepAwake knows only the first lock. The second arrives afterwards, and the pending
  // request itself has to give it back.
  await vi.waitFor(() => expect(held()).toBe(0));
  show(true);
  expect(locks).toHaveLength(2);
});
