import { expect, test } from 'vitest';
import { expandDottedKeys } from './dottedKeys';

test.each([
  { what: 'nests by the dots', flat: { 'a.b': '1', 'a.c': '2', d: '3' }, nested: { a: { b: '1', c: '2' }, d: '3' } },
  { what: 'merges what is nested already', flat: { 'a.b': '1', a: { c: '2' } }, nested: { a: { b: '1', c: '2' } } },
  { what: 'keeps a family over a later text', flat: { 'a.b': '1', a: '2' }, nested: { a: { b: '1' } } },
  { what: 'keeps a family over an earlier text', flat: { a: '2', 'a.b': '1' }, nested: { a: { b: '1' } } },
  { what: 'drops what is no text', flat: { a: null, 'b.c': 1, d: ['x'] }, nested: {} },
])('$what', ({ flat, nested }) => {
  expect(expandDottedKeys(flat)).toEqual(nested);
});

test('no key reaches a prototype', () => {
  const hostile = '{"__proto__.x":"1","a.constructor.prototype.x":"1","b":{"__proto__":{"x":"1"}},"toString.x":"1"}';

  expect(JSON.stringify(expandDottedKeys(JSON.parse(hostile)))).toBe('{"toString":{"x":"1"}}');
  expect('x' in {}).toBe(false);
  expect('x' in Object.prototype.toString).toBe(false);
});
