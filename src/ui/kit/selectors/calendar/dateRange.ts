export interface DateFilter {
  readonly start?: Date;
  readonly end?: Date;
}

/** An end that the new start has passed moves along with it. */
export function withStart({ end }: DateFilter, start: Date): DateFilter {
  return { start, end: end && end < start ? start : end };
}

export function withEnd({ start }: DateFilter, end: Date): DateFilter {
  return { start: start && start > end ? end : start, end };
}
