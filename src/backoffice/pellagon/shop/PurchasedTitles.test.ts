import { expect, it } from 'vitest';
import type { Command } from '../protocol/commands';
import { PurchasedTitles } from './PurchasedTitles';

it('reads a long list once, and then only what was bought since', async () => {
  const bought = Array.from({ length: 120 }, (_, index) => `${index}`);
  const questions: Command[] = [];
  const titles = new PurchasedTitles({
    async ask(question) {
      questions.push(question);
      const start = Number(question.queryParams.nidx);
      const end = start + Number(question.queryParams.nmax);
      const page = bought.slice(start, end).map((id) => ({ id, purchased: { purchaseID: `purchase-${id}` } }));
      const hasMore = end < bought.length;
      if (questions.length === 1) bought.unshift('meanwhile');
      return { vodMedia: page, resultsInfo: { hasMore } };
    },
  });
  expect(await titles.findPurchaseId('new')).toBeUndefined();
  expect(questions).toHaveLength(3);
  bought.unshift('new');
  await titles.refresh();
  expect(await titles.findPurchaseId('new')).toBe('purchase-new');
  expect(questions).toHaveLength(4);
  // More than one question answers.
  for (const id of Array.from({ length: 30 }, (_, index) => `later-${index}`)) {
    bought.unshift(id);
    await titles.refresh();
  }
  expect((await titles.getTitles()).map(({ id }) => id)).toEqual(bought);
});
