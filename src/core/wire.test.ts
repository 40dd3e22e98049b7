/*
 * Feeds small JSON values to the readers and compares what they return, the messages they throw
 * and what reaches `Date.parse`. The path given to `readRecord` or `readEach` is the start of the
 * message that a wrong field brings.
 */
import { expect, it, vi } from 'vitest';
import { dateOf, numberOf } from './lenient';
import type { WireRecord } from './wire';
import { readEach, readRecord } from './wire';

it.each<{ json: object; read: (wire: WireRecord) => unknown; message: string }>([
  { json: {}, read: (wire) => wire.text('title'), message: 'event.title: expected a text' },
  { json: { uid: '' }, read: (wire) => wire.id('uid'), message: 'event.uid: expected an id' },
  { json: { end: 'soon' }, read: (wire) => wire.optionalDate('end'), message: 'event.end: expected a time' },
  {
    json: { size: { width: '' } },
    // `record` hands its path down, so the inner reader can name "event.size.width" in full.
    read: (wire) => wire.record('size').number('width'),
    message: 'event.size.width: expected a number',
  },
])('names the field that is wrong: $message', ({ json, read, message }) => {
  expect(() => read(readRecord(json, 'event'))).toThrow(message);
});

it('keeps the readable items of a list, but does not hide a fault of our own', () => {
  // The number 7 is read as "7". `readRecord` refuses null and `id` refuses {}, both with a
  // `WireError`, which drops the item alone.
  const json = [{ uid: 7 }, null, { uid: {} }, { uid: 'b' }];

  expect(readEach(json, 'events', (item) => readRecord(item, 'event').id('uid'))).toEqual(['7', 'b']);
  // `BigInt` throws a `SyntaxError`, which is no `WireError`, so `readEach` throws it on at the
  // first item.
  expect(() => readEach(json, 'events', () => BigInt('a typing mistake'))).toThrow(SyntaxError);
});

it('takes a time without a zone for UTC, wherever the device is', () => {
  // Local time here is 5:30 ahead of UTC, so a text read as local time would miss `evening`.
  vi.stubEnv('TZ', 'Asia/Kolkata');
  const evening = Date.UTC(2026, 2, 1, 20);

  for (const start of ['2026-03-01T20:00:00', '2026-03-01 20:00', '2026-03-01T20:00:00.000Z', '2026-03-01T22:00+02:00'])
    expect([readRecord({ start }, 'event').timeMs('start'), dateOf(start)?.getTime()]).toEqual([evening, evening]);
});

it('gives the engine an offset with its colon, without which older ones read no time', () => {
  const parse = vi.spyOn(Date, 'parse');
  readRecord({ start: '2026-03-01T22:00:00.000+0200' }, 'event').timeMs('start');
  expect(parse).toHaveBeenCalledExactlyOnceWith('2026-03-01T22:00:00.000+02:00');
});

it('reads numbers that come as texts, but nothing out of an empty one', () => {
  // `Number('9,99')` is NaN, and a text of blanks is never converted, so both are refused.
  const price = readRecord({ amount: '9.99', free: ' ', comma: '9,99' }, 'price');

  expect([price.number('amount'), numberOf('5400'), numberOf('', 7)]).toEqual([9.99, 5400, 7]);
  expect(() => price.number('free')).toThrow('price.free: expected a number');
  expect(() => price.number('comma')).toThrow('price.comma: expected a number');
});
