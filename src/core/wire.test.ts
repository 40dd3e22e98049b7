import { expect, it } from 'vitest';
import type { WireRecord } from './wire';
import { readEach, readRecord } from './wire';

it.each<{ json: object; read: (wire: WireRecord) => unknown; message: string }>([
  { json: {}, read: (wire) => wire.text('title'), message: 'event.title: expected a text' },
  { json: { uid: '' }, read: (wire) => wire.id('uid'), message: 'event.uid: expected an id' },
  { json: { end: 'soon' }, read: (wire) => wire.optionalDate('end'), message: 'event.end: expected a time' },
  {
    json: { size: { width: '4' } },
    read: (wire) => wire.record('size').number('width'),
    message: 'event.size.width: expected a number',
  },
])('names the field that is wrong: $message', ({ json, read, message }) => {
  expect(() => read(readRecord(json, 'event'))).toThrow(message);
});

it('keeps the readable items of a list, but does not hide a fault of our own', () => {
  const json = [{ uid: 7 }, null, { uid: {} }, { uid: 'b' }];

  expect(readEach(json, 'events', (item) => readRecord(item, 'event').id('uid'))).toEqual(['7', 'b']);
  expect(() => readEach(json, 'events', () => BigInt('a typing mistake'))).toThrow(SyntaxError);
});
