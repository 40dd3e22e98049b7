/*
 * Drives one queue through a failure, a wait and a flush, noting in `begun` which calls really
 * started.
 */
import { expect, it } from 'vitest';
import { queued } from './queued';
import { delay } from './timers';

it('runs one call at a time, past a failure, and none that waited when the rest was dropped', async () => {
  const begun: string[] = [];
  const save = queued(async (name: string) => {
    begun.push(name);
    await delay(1);
    if (name === 'bad') throw new Error(name);
    return name;
  });
  const outcomes = Promise.allSettled(['bad', 'a'].map(save));
  // The first call starts synchronously, so one runs and one waits before anything is awaited.
  expect([begun, save.getSize()]).toEqual([['bad'], 2]);
  expect(await outcomes).toMatchObject([{ status: 'rejected' }, { value: 'a' }]);

  const running = save('b');
  // Not awaited, because a dropped call's promise never settles.
  void save('dropped');
  save.flush();
  await running;
  expect([await save('c'), begun.join()]).toEqual(['c', 'bad,a,b,c']);
});
