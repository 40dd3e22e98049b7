import { addMonths, addYears } from '../../../core/calendar';
import { addDays, addHours, addMinutes, addSeconds } from '../../../core/dates';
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

/** Nothing for a discount without end, or a plan without a billing period. */
export function getVoucherDiscountEndDate({ voucher, billingPeriod, date }: DiscountStart): Date | undefined {
  const billings = voucher.recurring ? voucher.discountedBillings : 1;
  return billings ? addBillingPeriods(date, billingPeriod, billings) : undefined;
}

/** By the local calendar. `billingPeriod` is an ISO 8601 duration. */
export function addBillingPeriods(date: Date, billingPeriod = '', count = 1): Date | undefined {
  const parts = parseDuration(billingPeriod);
  if (parts.length === 0) return undefined;
  return parts.reduce((end, part) => ADD[part.unit](end, count * part.count), date);
}

/** Billing doesn't follow the viewer's clocks when they change for the summer. */
function keepingUtcTime(add: Add): Add {
  return (date, count) => {
    const end = add(date, count);
    return addMinutes(end, date.getTimezoneOffset() - end.getTimezoneOffset());
  };
}
