/*
 * Follows two values of a developer's layer from setting to listing and removal.
 */
import { expect, it } from 'vitest';
import { listValues, withoutValue, withValue } from './developerLayer';

it('sets single values and takes them back, without a trace', () => {
  const limit = ['UI', 'SwimlaneEventsLimit', 'Limit'];
  const language = ['Languages', 'DefaultUILanguage'];
  // The inner call starts from undefined, which counts as an empty layer.
  const layer = withValue(withValue(undefined, limit, 3), language, 'he');
  expect(listValues(layer)).toEqual([
    { path: limit, value: 3 },
    { path: language, value: 'he' },
  ]);
  // UI held nothing else, so it goes too.
  expect(withoutValue(layer, limit)).toEqual({ Languages: { DefaultUILanguage: 'he' } });
  expect(withoutValue(withoutValue(layer, limit), language)).toEqual({});
  expect(withoutValue(layer, ['UI', 'Other']), 'what was never there').toEqual(layer);
});
