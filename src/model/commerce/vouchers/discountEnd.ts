import { addDays, addHours, addMinutes, addMonths, addSeconds, addYears } from '../../../core/dates';
import type { DurationUnit } from '../../../core/duration';
import { parseDuration } from '../../../core/duration';
import type { AppliedVoucherDetails } from './voucherTypes';

export interface DiscountStart {
  readonly voucher: Pick<AppliedVoucherDetails, 'recurring' | 'discountedBillings'>;
  /** An ISO 8601 duration. */
  readonly billingPeriod: string | undefined;
  readonly date: Date;
}

type Add = (date: Date, count: number) => Date;

const ADD: Readonly<Record<DurationUnit, Add>> = {
  years: keepingUtcTime(addYears),
  months: keepingUtcTime(addMonths),
  weeks: keepingUtcTime((date, weeks) => addDays(date, 7 * weeks)),
  days: keepingUtcTime(addDays),
  hours: addHours,
  minutes: addMinutes,
  seconds: addSeconds,
};

/** By the local calendar. Nothing for a discount without end, or a plan without a billing period. */
export function getVoucherDiscountEndDate({ voucher, billingPeriod = '', date }: DiscountStart): Date | undefined {
  const billings = voucher.recurring ? voucher.discountedBillings : 1;
  const parts = parseDuration(billingPeriod);
  if (!billings || parts.length === 0) return undefined;
  return parts.reduce((end, { count, unit }) => ADD[unit](end, billings * count), date);
}

/** Billing doesn't follow the viewer's clocks when they change for the summer. */
function keepingUtcTime(add: Add): Add {
  return (date, count) => {
    const end = add(date, count);
    return addMinutes(end, date.getTimezoneOffset() - end.getTimezoneOffset());
  };
}
