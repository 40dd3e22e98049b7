/*
 * Runs the script's text in a fresh context whose `sort` reverses the list first, so that equal
 * items come out backwards and the script has to replace it.
 */
import { runInNewContext } from 'node:vm';
import { expect, test } from 'vitest';
import oldEngines from './oldEngines.js?raw';

const UNSTABLE_ENGINE = `
  var window = this;
  const { sort } = Array.prototype;
  Array.prototype.sort = function (compare) {
    return sort.call(this.reverse(), compare);
  };`;

test('equal items keep their order on an engine whose sort shuffles them', () => {
  const byLength = `['bb', undefined, 'c', 'aa', 'a'].sort((a, b) => a.length - b.length).join()`;
  // The text ends in a comma because `join` writes the `undefined` in last place as nothing.
  expect(runInNewContext(`${UNSTABLE_ENGINE}\n${oldEngines}\n${byLength}`)).toBe('c,a,bb,aa,');
});
