// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { HOUR_MS } from '../../../core/time';
import { CellStrip } from './CellStrip';
import { TimeScale } from './TimeScale';

it('a screen reader finds the cells in the order of time, and none by a name that it had before', () => {
  const describe = ({ startMs }: { startMs: number }) => ({ text: `${startMs / HOUR_MS}`, className: '' });
  const strip = new CellStrip(new TimeScale(false), describe, 'gridcell');
  const show = (...hours: number[]) =>
    strip.show(hours.map((hour) => ({ startMs: hour * HOUR_MS, endMs: (hour + 1) * HOUR_MS })));
  const read = () =>
    [...strip.element.children]
      .filter((cell) => !(cell as HTMLElement).hidden)
      .map((cell) => cell.getAttribute('aria-label') ?? cell.textContent);
  const name = () => strip.nameCells(({ startMs }) => `at ${startMs / HOUR_MS}`);

  show(3, 4, 5);
  name();
  show(4, 5, 6);
  expect(read()).toEqual(['6', 'at 4', 'at 5']);
  name();
  expect(read()).toEqual(['at 4', 'at 5', 'at 6']);
  show(2, 4);
  name();
  expect(read()).toEqual(['at 2', 'at 4']);
});
