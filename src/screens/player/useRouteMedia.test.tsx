// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { MediaType } from '../../model/media/mediaTypes';
import { TitleObject } from '../../model/media/TitleObject';
import { captureLog } from '../../testing/captureLog';
import { bindFakeMiddleware } from '../../testing/fakeMiddleware';
import { act, renderHook } from '../../testing/render';
import type { MediaPlayerParams } from '../../ui/frame/navigation/AppRouteParams';
import { useRouteMedia } from './useRouteMedia';

const film = (id: string) => new TitleObject(id);
const byId = (id: string, sourceType = MediaType.Title): MediaPlayerParams => ({
  id,
  sourceType,
  vendor: 'studio',
  contentLocation: '',
});

it('plays what the route names last, and keeps what plays until that is known', async () => {
  const answers = new Map<string, (title: TitleObject) => void>();
  const getTitleById = vi.fn((id: string) => new Promise((resolve) => answers.set(id, resolve)));
  bindFakeMiddleware({ catalog: { getTitleById } as never });
  const logged = captureLog();
  const { result, rerender } = renderHook(useRouteMedia, {
    initialProps: { source: film('first'), contentLocation: '' } as MediaPlayerParams,
  });
  const playing = () => result.current?.source.id;
  expect([playing(), getTitleById.mock.calls]).toEqual(['first', []]);

  rerender(byId('slow'));
  rerender(byId('second'));
  expect(playing()).toBe('first');
  await act(async () => answers.get('second')?.(film('second')));
  await act(async () => answers.get('slow')?.(film('slow')));
  expect(playing()).toBe('second');
  expect(getTitleById).toHaveBeenLastCalledWith('second', { vendor: 'studio' });

  await act(async () => rerender(byId('one', MediaType.Channel)));
  expect(playing()).toBe('second');
  expect(logged()).toContain('Media type Channel is not supported');
});
