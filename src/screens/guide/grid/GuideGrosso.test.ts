// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { HOUR_MS, MINUTE_MS } from '../../../core/time';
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

it('a guide that was left open over midnight offers the way back to the present, and goes there', async () => {
  setCatalogStage();
  Object.assign(mw, { pvr: new EventEmitter() });
  const onVisibilityGoToNowButtonChanged = vi.fn<(isAway: boolean) => void>();
  const props: GuideGridProps = {
    size: { width: 1920, height: 600 },
    channels: [],
    onVisibilityGoToNowButtonChanged,
    onEventPress: () => {},
  };
  const guide = new GuideGrosso(() => props);
  guide.setChannels(channelsOf('abc'));
  guide.setSize(props.size);
  guide.start();
  expect(onVisibilityGoToNowButtonChanged).toHaveBeenLastCalledWith(false);
  vi.setSystemTime(Date.now() + 13 * HOUR_MS);
  await vi.advanceTimersByTimeAsync(MINUTE_MS);
  expect(onVisibilityGoToNowButtonChanged).toHaveBeenLastCalledWith(true);
  guide.scrollToNow();
  await vi.advanceTimersByTimeAsync(1000);
  expect(onVisibilityGoToNowButtonChanged).toHaveBeenLastCalledWith(false);
  guide.stop();
});
