import { afterEach, expect, it, vi } from 'vitest';
import { startOfDay } from '../../../core/dates';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../core/time';
import { channelOf, NOON_MS, setCatalogStage } from '../../../testing/catalogStage';
import { GuideProgrammes } from '../data/GuideProgrammes';
import { GuidePiccolo } from './GuidePiccolo';
import { channelsContainerWidth, timeBarHeight } from './gridDimensions';

afterEach(() => void vi.restoreAllMocks());

it('just after midnight the guide shows the new day, and leads to the same time of another', async () => {
  setCatalogStage();
  Object.assign(mw, { pvr: new EventEmitter() });
  const midnight = startOfDay(new Date());
  vi.setSystemTime(midnight.getTime() + 3 * MINUTE_MS);
  const onEpgGridVisibleTime = vi.fn<(time: Date) => void>();
  const size = { width: 360, height: 600 };
  const guide = new GuidePiccolo(() => ({ size, channels: [], onEpgGridVisibleTime, onEventPress: () => {} }));
  guide.setChannels([channelOf('a')]);
  guide.setSize(size);
  guide.start();
  expect(onEpgGridVisibleTime).toHaveBeenLastCalledWith(midnight);
  guide.scrollToDay(new Date(midnight.getTime() + DAY_MS));
  expect(guide.startMs).toBe(midnight.getTime() + DAY_MS);
  guide.stop();
});

it.each([
  { what: 'opens the channel where nothing is known of the present', fromHours: -1, opened: ['news'] },
  { what: 'waits for programmes that are on their way', fromHours: -1, isLoading: true, opened: [] },
  { what: 'does nothing where none is known to come', fromHours: 1, opened: [] },
])('a tap $what', ({ fromHours, isLoading = false, opened }) => {
  setCatalogStage();
  const startMs = NOON_MS + fromHours * HOUR_MS;
  vi.spyOn(GuideProgrammes.prototype, 'findSlot').mockReturnValue({ startMs, endMs: startMs + 2 * HOUR_MS, isLoading });
  const pressed: string[] = [];
  const onChannelPress = (id: string) => void pressed.push(id);
  const size = { width: 360, height: 600 };
  const guide = new GuidePiccolo(() => ({ size, channels: [], onChannelPress, onEventPress: () => {} }));
  guide.setChannels([channelOf('news')]);
  guide.tap(channelsContainerWidth, timeBarHeight);
  expect(pressed).toEqual(opened);
});
