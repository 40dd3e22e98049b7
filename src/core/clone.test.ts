import { expect, it } from 'vitest';
import { clone } from './clone';

class Programme {
  readonly title = { events: [this], prices: new Map([['EUR', { amount: 5 }]]), tags: new Set(['news']) };
  constructor(readonly start: Date) {}

  get year(): number {
    return this.start.getUTCFullYear();
  }
}

it('copies a record with its class and its cycle, and shares no data with the original', () => {
  const original = new Programme(new Date('2024-06-01'));
  const copy = clone(original);
  expect(copy).toStrictEqual(original);
  expect(copy.title.events[0]).toBe(copy);

  copy.start.setUTCFullYear(2030);
  copy.title.tags.clear();
  for (const price of copy.title.prices.values()) price.amount = 0;
  expect(copy.year).toBe(2030);
  expect(original).toStrictEqual(new Programme(new Date('2024-06-01')));
});
