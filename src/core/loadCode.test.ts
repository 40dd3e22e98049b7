import { expect, it, vi } from 'vitest';
import { CodeLoadError } from './errors';
import { codeLosses, loadCode } from './loadCode';

it('tells of code that was lost before anybody listened, and only once', async () => {
  await expect(loadCode(Promise.reject(new Error('Not found')))).rejects.toThrow(CodeLoadError);
  const onLost = vi.fn();
  for (let visit = 0; visit < 2; visit++) codeLosses.on('lost', onLost)();
  expect(onLost).toHaveBeenCalledOnce();
});
