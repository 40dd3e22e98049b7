// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { channelOf, setCatalogStage } from '../../../testing/catalogStage';
import { Direction } from '../../../ui/kit/input/nativeActions';
import { GuideGrosso } from './GuideGrosso';
import type { GuideGridProps } from './guideGridProps';

const channelsOf = (ids: string) => [...ids].map((id) => channelOf(id));

it.each([
  { what: 'is still there', ids: 'eca', focused: 'c' },
  { what: 'has left', ids: 'abde', focused: 'd' },
  { what: 'was the last one', ids: 'ab', focused: 'b' },
])('with new channels, the focus is on "$focused" when the focused one $what', async ({ ids, focused }) => {
  setCatalogStage();
  const onTileFocus = vi.fn<(media: unknown) => void>();
  const props: GuideGridProps = {
    size: { width: 1920, height: 600 },
    channels: [],
    currentChannel: channelOf('b'),
    onTileFocus,
    onEventPress: () => {},
  };
  const guide = new GuideGrosso(() => props);
  guide.setChannels(channelsOf('abcde'));
  guide.setSize(props.size);
  guide.move(Direction.Down, false);
  guide.setChannels(channelsOf(ids));
  await vi.advanceTimersByTimeAsync(1000);
  expect(onTileFocus).toHaveBeenLastCalledWith(expect.objectContaining({ id: focused }));
  guide.stop();
});
