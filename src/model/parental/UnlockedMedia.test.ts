/*
 * Checks what a PIN opens besides the item itself, for how long, and what stays locked. Items are
 * made forbidden by a rating above the child's limit or by being adult, then unlocked and asked
 * again, often through another record of the same content. All tests share the one unlockedMedia,
 * so it is emptied before each.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HOUR_MS } from '../../core/time';
import { bindFakeModelContext } from '../../testing/fakeModelContext';
import { airingOf, recordingOf } from '../../testing/mediaRecords';
import { ChannelObject } from '../media/ChannelObject';
import { TitleObject } from '../media/TitleObject';
import { RecordingObject } from '../recordings/RecordingObject';
import { RecordingType } from '../recordings/recordingTypes';
import { unlockedMedia } from './UnlockedMedia';

const CHILD = { isPCEnabled: true, pcRatings: { Board: 'PG' } };

function forbidden(id: string): TitleObject {
  const film = new TitleObject(id, id);
  film.pcRatings = [{ authority: 'Board', value: 'R', minimumAge: -1, advisories: [] }];
  return film;
}

beforeEach(() => {
  vi.useFakeTimers();
  unlockedMedia.reset();
  bindFakeModelContext({ currentProfile: CHILD });
});
afterEach(() => void vi.useRealTimers());

// Unlocks end by a steady clock. By the clock on the wall, setting it back 20 hours would keep the
// film open for 44.
it.each([
  { clock: 'runs on', setBackMs: 0 },
  { clock: 'is set back by the viewer', setBackMs: 20 * HOUR_MS },
])('opens a film and its trailers for a day, also when the clock $clock', ({ setBackMs }) => {
  const film = forbidden('film');
  film.trailers = [forbidden('first'), forbidden('second')];
  const all = [film, ...film.trailers, forbidden('other')];
  const areBlocked = () => all.map((media) => media.isBlocked());
  const onChange = vi.fn();
  const unsubscribe = unlockedMedia.on('changed', onChange);
  unlockedMedia.unlock(film);
  expect(areBlocked()).toEqual([false, false, false, true]);
  // Another record of the same film, such as that of a tile.
  expect(forbidden('film').isBlocked()).toBe(false);

  vi.setSystemTime(Date.now() - setBackMs);
  vi.advanceTimersByTime(24 * HOUR_MS - 1000);
  expect(areBlocked()).toEqual([false, false, false, true]);
  expect(onChange).toHaveBeenCalledOnce();
  // An unlock must end later than now to count, so at exactly 24 hours all three are closed, by
  // one timer and with one notice.
  vi.advanceTimersByTime(1000);
  expect(areBlocked()).toEqual([true, true, true, true]);
  expect(onChange).toHaveBeenCalledTimes(2);
  // The shared instance outlives this test, and so would the listener.
  unsubscribe();
});

// The channel has no rating of its own, so only unlockedMedia asks for the PIN.
it('asks for a PIN for any channel under parental control, whose next programme may be any', () => {
  const channel = new ChannelObject('one', 'One', 'One', 1);
  expect([channel.isBlocked(), unlockedMedia.isBlocked(channel)]).toEqual([false, true]);
  unlockedMedia.unlock(channel);
  expect(unlockedMedia.isBlocked(channel)).toBe(false);
  // A second channel is needed here, as the first is already open and would prove nothing.
  bindFakeModelContext({ currentProfile: { isPCEnabled: false } });
  expect(unlockedMedia.isBlocked(new ChannelObject('two', 'Two', 'Two', 2))).toBe(false);
});

// This recording has no programme to stand for it, so it is itself compared with the unlocked
// title, and equal ids aren't enough.
it('opens nothing else that has the same id', () => {
  const recording = new RecordingObject('1', RecordingType.Single, 'Recording');
  recording.isAdult = true;
  unlockedMedia.unlock(forbidden('1'));
  expect(recording.isBlocked()).toBe(true);
});

it('opens a programme together with its recording, and with the title that stands for it in a list', () => {
  const event = airingOf(forbidden('film'));
  const recording = recordingOf({ event, isAdult: true });
  unlockedMedia.unlock(recording);
  expect([recording, event, forbidden('film')].map((media) => media.isBlocked())).toEqual([false, false, false]);
  // Without this, the unlock made through the recording would still hold and hide a failure in the
  // other direction.
  unlockedMedia.reset();
  unlockedMedia.unlock(event);
  expect(recording.isBlocked()).toBe(false);
});
