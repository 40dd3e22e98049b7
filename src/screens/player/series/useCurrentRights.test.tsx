// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import type { TitleObject } from '../../../model/media/TitleObject';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { numberedEpisode } from '../../../testing/mediaRecords';
import { act, renderHook } from '../../../testing/render';
import { useCurrentRights } from './useCurrentRights';

it('never answers for another episode, and after a failure with what was known', async () => {
  const answers = new Map(['s1e1', 's1e2', 's1e3'].map((id) => [id, createDelegatedPromise<TitleObject>()]));
  const answer = (id: string) => answers.get(id) ?? expect.unreachable();
  bindFakeMiddleware({ catalog: { getEpisodeById: (id) => answer(id).promise } });
  const [first, second, third] = [numberedEpisode(1, 1), numberedEpisode(1, 2), numberedEpisode(1, 3)];
  const { result, rerender } = renderHook(useCurrentRights, { initialProps: first });
  const current = numberedEpisode(1, 1);
  await act(async () => answer('s1e1').delegate.resolve(current));
  expect(result.current).toBe(current);

  rerender(second);
  expect(result.current).toBeUndefined();
  rerender(third);
  await act(async () => answer('s1e2').delegate.resolve(second));
  expect(result.current).toBeUndefined();
  await act(async () => answer('s1e3').delegate.reject(new Error('outage')));
  expect(result.current).toBe(third);
});
