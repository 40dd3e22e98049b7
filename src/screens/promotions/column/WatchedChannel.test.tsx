// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import type { MediaObject } from '../../../model/media/MediaObject';
import { TitleType } from '../../../model/media/mediaTypes';
import { TitleObject } from '../../../model/media/TitleObject';
import { channelOf } from '../../../testing/catalogStage';
import { advance, render } from '../../../testing/render';
import { bindServices } from '../../../testing/serviceStage';
import { ScreenFocusContext } from '../../../ui/foundation/navigation/useIsScreenFocused';
import type { WallHandle } from '../../../ui/kit/rows/Wall';
import type { PageRow } from '../../pages/rows/PageRow';
import { WatchedChannel } from './WatchedChannel';

const channels = [channelOf('one'), channelOf('two'), channelOf('three')];
const film = new TitleObject('film', 'film', TitleType.VOD);

it.each<{ what: string; items: MediaObject[]; watched: string; followed: number[] }>([
  { what: 'goes to the channel that the viewer has zapped to', items: channels, watched: 'three', followed: [2] },
  { what: 'stays where the viewer has watched one channel only', items: channels, watched: 'one', followed: [] },
  { what: 'stays in a row that lacks the channel', items: channels, watched: 'other', followed: [] },
  { what: 'stays on a film', items: [film, ...channels], watched: 'three', followed: [] },
])('after watching, the focus $what', async ({ items, watched, followed }) => {
  vi.useFakeTimers();
  let lastPlayed = 'one';
  bindServices({ customer: { getCurrentProfile: () => ({ getLastPlayedChannelId: async () => lastPlayed }) } });
  const scrollToIndex = vi.fn<(index: number) => void>();
  const wall = { current: { scrollToIndex } as Partial<WallHandle> as WallHandle };
  const row = { items, swimlane: {} } as unknown as PageRow;
  const draw = (isFocused: boolean) => (
    <ScreenFocusContext value={isFocused}>
      <WatchedChannel wall={wall} focused={{ item: items[0] as MediaObject, row }} />
    </ScreenFocusContext>
  );
  const { rerender } = render(draw(true));
  await advance();
  rerender(draw(false));
  await advance();
  lastPlayed = watched;
  rerender(draw(true));
  await advance();
  expect(scrollToIndex.mock.calls.flat()).toEqual(followed);
});
