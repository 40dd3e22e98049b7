import { Direction } from '../input/nativeActions';
import { findLeast } from './findEntry';
import { distanceTowards } from './geometry';

/** The cells of the guide are too many for the Tab key. */
const STOPS = 'button, input, textarea, [tabindex="0"], [role=gridcell]';

/** The items of a row may be no stops of the Tab key, but arrows lead to each. */
const PASSED = '[tabindex="-1"]:not([role=gridcell]):not([data-index])';

function isReachable(element: HTMLElement): boolean {
  if (element.matches(PASSED) || element.closest('[inert]')) return false;
  return element.getClientRects().length > 0 && getComputedStyle(element).visibility === 'visible';
}

/** A programme of the guide may have begun before what is in sight. */
function isInSight(element: HTMLElement): boolean {
  const { left, top, right, bottom } = element.getBoundingClientRect();
  const [x, y] = [(left + right) / 2, (top + bottom) / 2];
  return x >= 0 && y >= 0 && x <= innerWidth && y <= innerHeight;
}

const isSideways = (direction: Direction) => direction === Direction.Left || direction === Direction.Right;

/** Answers whether there was anything more to see. */
function scroll(box: Element, direction: Direction): boolean {
  const { scrollLeft, scrollTop, clientWidth, clientHeight } = box;
  const sign = direction === Direction.Right || direction === Direction.Down ? 1 : -1;
  if (isSideways(direction)) box.scrollLeft += (sign * clientWidth) / 2;
  else box.scrollTop += (sign * clientHeight) / 2;
  return box.scrollLeft !== scrollLeft || box.scrollTop !== scrollTop;
}

function findNeighbour(from: Element, stops: readonly HTMLElement[], direction: Direction): HTMLElement | undefined {
  const origin = from.getBoundingClientRect();
  const distances = new Map(
    stops.map((stop) => [stop, distanceTowards(direction, origin, stop.getBoundingClientRect())]),
  );
  // In the guide, what comes next in a row may still have to be drawn.
  const isInRow = from.matches('[role=gridcell]') && isSideways(direction);
  let target: HTMLElement | undefined;
  for (let area = from.parentElement; area && !target; area = isInRow ? null : area.parentElement) {
    const inside = stops.filter((stop) => area?.contains(stop));
    target = findLeast(inside, (stop) => distances.get(stop));
  }
  return target;
}

/**
 * For whoever uses a touch device by keys: the Tab key alone would go through all of a row before it comes to the next.
 * An arrow looks in the row first, then among its neighbours, and only then in what is around them all. From the page
 * itself, or from a dialog that has just opened, it leads to what stands in it.
 */
export function moveNativeFocus(direction: Direction): void {
  const from = document.activeElement ?? document.body;
  const stops = [...document.querySelectorAll<HTMLElement>(STOPS)].filter((stop) => stop !== from && isReachable(stop));
  const inside = stops.filter((stop) => from.contains(stop));
  const target = inside.find(isInSight) ?? inside[0];
  if (target) target.focus();
  else if (!scroll(from, direction)) findNeighbour(from, stops, direction)?.focus();
}
