// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { TitleObject } from '../../../model/media/TitleObject';
import { renderHook } from '../../../testing/render';
import { useMediaPress } from './useMediaPress';

const openMedia = vi.hoisted(() => vi.fn());
const navigation = vi.hoisted(() => ({ isFocused: (): boolean => true }));
vi.mock('./loadOpenMedia', () => ({ findOpenMedia: () => undefined, loadOpenMedia: async () => openMedia }));
vi.mock('../../../ui/frame/navigation/useNavigation', () => ({ useNavigation: () => navigation }));

it.each([
  { place: 'the same screen', isFocused: true, opened: ['b'] },
  { place: 'another screen', isFocused: false, opened: [] },
])('opens of two presses that had to wait for code, on $place by then, $opened', async ({ isFocused, opened }) => {
  openMedia.mockClear();
  navigation.isFocused = () => isFocused;
  const { onMediaPress } = renderHook(useMediaPress).result.current;
  await Promise.all(['a', 'b'].map((id) => onMediaPress(new TitleObject(id), { title: '' })));
  expect(openMedia.mock.calls.map(([, media]) => media.id)).toEqual(opened);
});
