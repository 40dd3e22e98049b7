import { expect, it } from 'vitest';
import { CachedValue } from './CachedValue';

/** Each question is answered by hand. */
function openCache() {
  const questions: { readonly resolve: (answer: string) => void; readonly reject: (error: Error) => void }[] = [];
  const fetch = () => new Promise<string>((resolve, reject) => void questions.push({ resolve, reject }));
  return { questions, cache: new CachedValue(fetch, 1000) };
}

it('asks once for all who want to know, and anew after a change, which an earlier answer may lack', async () => {
  const { questions, cache } = openCache();
  const early = [cache.get(), cache.get()];
  expect(questions).toHaveLength(1);
  const changed = cache.refresh();
  expect(questions).toHaveLength(2);
  questions[1]?.resolve('new');
  await changed;
  questions[0]?.resolve('old');
  expect(await Promise.all(early)).toEqual(['old', 'old']);
  expect([cache.last, await cache.get()]).toEqual(['new', 'new']);
});

it('trusts no answer from before a change that could not be read', async () => {
  const { questions, cache } = openCache();
  const first = cache.get();
  questions[0]?.resolve('old');
  await first;
  const changed = cache.refresh();
  questions[1]?.reject(new Error('outage'));
  await expect(changed).rejects.toThrow();
  expect(cache.last).toBe('old');
  const next = cache.get();
  questions[2]?.resolve('new');
  expect(await next).toBe('new');
});
