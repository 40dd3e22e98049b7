import type { Page } from '@playwright/test';
import { expect } from './journey';

/** All that the page has stored, by key, with binary values read as text. */
export function readStorage(page: Page): Promise<Record<string, string>> {
  return page.evaluate(async () => {
    const resultOf = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve) => request.addEventListener('success', () => resolve(request.result)));
    const asText = (item: unknown) =>
      JSON.stringify(item, (_, value) =>
        value instanceof ArrayBuffer || ArrayBuffer.isView(value) ? new TextDecoder().decode(value) : value,
      );
    const found: Record<string, string> = Object.assign(
      { cookies: document.cookie },
      ...([localStorage, sessionStorage] as object[]),
    );
    for (const { name = '' } of await indexedDB.databases()) {
      const database = await resultOf(indexedDB.open(name));
      for (const storeName of database.objectStoreNames) {
        const store = database.transaction(storeName).objectStore(storeName);
        const [keys, values] = await Promise.all([resultOf(store.getAllKeys()), resultOf(store.getAll())]);
        for (const [index, key] of keys.entries()) found[`${name}/${key}`] = asText(values[index]);
      }
      database.close();
    }
    return found;
  });
}

/** A start has asked for all that it keeps for the next one. */
export async function awaitLastAnswers(page: Page): Promise<void> {
  await expect.poll(async () => Object.keys(await readStorage(page)).join()).toContain('LastAnswers');
}

/** If the page is left right after it, the next start asks for everything anew, as the first one after an update does. */
export async function forgetLastAnswers(page: Page): Promise<void> {
  await page.evaluate(async () => {
    const end = (target: EventTarget, event: string) =>
      new Promise((resolve) => target.addEventListener(event, resolve));
    for (const { name = '' } of await indexedDB.databases()) {
      const opening = indexedDB.open(name);
      await end(opening, 'success');
      const database = opening.result;
      for (const storeName of database.objectStoreNames) {
        const transaction = database.transaction(storeName, 'readwrite');
        const store = transaction.objectStore(storeName);
        const listing = store.getAllKeys();
        listing.addEventListener('success', () => {
          for (const key of listing.result) if (String(key).includes('LastAnswers')) store.delete(key);
        });
        await end(transaction, 'complete');
      }
      database.close();
    }
  });
}
