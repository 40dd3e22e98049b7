import { beforeAll, expect, it, vi } from 'vitest';
import { getVoucherDiscountEndDate } from './discountEnd';

// The clocks there go forward on 31 March 2030.
beforeAll(() => void vi.stubEnv('TZ', 'Europe/Berlin'));

it.each([
  [false, 3, 'P1M', '2030-04-15T23:00:00.000Z'],
  [true, 3, 'P1M', '2030-06-15T23:00:00.000Z'],
  [true, 2, 'P2W', '2030-04-12T23:00:00.000Z'],
  [true, 1, 'P1Y6M', '2031-09-15T23:00:00.000Z'],
  [true, undefined, 'P1M', undefined],
  [false, 1, undefined, undefined],
])(
  'a discount (recurring: %s) for %s billings of %s ends at %s',
  (recurring, discountedBillings, billingPeriod, end) => {
    const start = { voucher: { recurring, discountedBillings }, billingPeriod, date: new Date('2030-03-15T23:00:00Z') };
    expect(getVoucherDiscountEndDate(start)?.toISOString()).toBe(end);
  },
);
