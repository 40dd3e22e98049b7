/*
 * Compares the sliced parser with `JSON.parse` on well-formed texts, expects a `SyntaxError` for
 * broken ones, and checks that a timer gets its turn during a long list.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { parseJsonInSlices } from './parseJsonInSlices';

/**
 * With its quotes it has 300,002 characters, above the 200,000 up to which a text is parsed whole.
 */
const LONG = JSON.stringify('x'.repeat(300_000));

test.each([
  String.raw`[LONG,"a\"],[","b\\",{"c":[1,{"d":"},"}]},[],null,-1.5e3]`,
  ' [\n LONG ,\n {"a" : 1}\n]\n',
  '{"list":[LONG,1]}',
])('reads %s as JSON.parse does', async (form) => {
  const text = form.replace('LONG', LONG);
  expect(await parseJsonInSlices(text)).toEqual(JSON.parse(text));
});

test.each(['[LONG,1', '[LONG,{"a":1}', '[LONG,"a]', '[LONG,]', '[LONG}', '[LONG]]', '[LONG],1', '[LONG,{]}]'])(
  'refuses %s',
  (form) => expect(parseJsonInSlices(form.replace('LONG', LONG))).rejects.toThrow(SyntaxError),
);

test('lets a key in while it reads a long list on a slow processor', async () => {
  let nowMs = 0;
  // Each reading adds 1 ms, so the 3 ms slice is over at the third item.
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => nowMs++);
  onTestFinished(() => clock.mockRestore());
  const onKey = vi.fn();
  setTimeout(onKey);
  await parseJsonInSlices(`[${LONG},1,2,3,4,5]`);
  expect(onKey).toHaveBeenCalled();
});
