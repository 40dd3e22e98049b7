/*
 * Checks when DeveloperInfo reports and when it stays silent.
 */
import { expect, it } from 'vitest';
import { DeveloperInfo } from './developerInfo';

it('collects entries while disabled, and tells only of changes in what it reports', () => {
  const info = new DeveloperInfo();
  const reports: string[] = [];
  info.on('change', (entries) => reports.push(entries.map(({ key, body }) => `${key}=${body}`).join()));

  info.addEntry('a', '1');
  const disable = info.enable();
  info.addEntry('b', '2');
  info.addEntry('a', '3');
  info.addEntry('a', '3');
  info.removeEntry('b');
  disable();

  // Seven calls give five reports: the entry added before enable() and the repeated a=3 give none,
  // and disable() reports an empty list.
  expect(reports).toEqual(['a=1', 'a=1,b=2', 'a=3,b=2', 'a=3', '']);
});

it('stays enabled when a later caller takes back only its own wish', () => {
  const info = new DeveloperInfo();
  info.addEntry('a', '1');
  info.enable();
  // The second enable() changes nothing, so neither does the function it answers.
  info.enable()();
  expect(info.getEntries()).toHaveLength(1);
});
