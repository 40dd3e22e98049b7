import { isBigScreen } from '../../../platform/flags';

const WINDOW = isBigScreen ? 5 : 3;
const PLACE_IN_WINDOW = isBigScreen ? 3 : 2;
/** How far the double arrows lead. */
export const PAGE_JUMP = WINDOW;

/** The pages around the current one, between the first and the last. Nothing stands for those that are left out. */
export function listShownPages(current: number, total: number): readonly (number | undefined)[] {
  const count = Math.min(total, WINDOW);
  const first = Math.max(1, Math.min(current + 1 - PLACE_IN_WINDOW, total - count + 1));
  const pages: (number | undefined)[] = Array.from({ length: count }, (_, index) => first + index);
  if (first > 1) pages.unshift(1, undefined);
  if (first + count <= total) pages.push(undefined, total);
  return pages;
}
