// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, it, onTestFinished, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { EventObject } from '../../../model/media/EventObject';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import type { CastDevice } from '../../../platform/cast';
import { playable } from '../../../testing/onDemandStage';
import { setUpPlayback } from '../../../testing/playbackStage';
import { act, advance, renderHook } from '../../../testing/render';
import { ScreenFocusContext } from '../../../ui/foundation/navigation/useIsScreenFocused';
import type { CastSession } from '../cast/CastSession';
import type { Cast } from '../cast/cast';
import { noCast } from '../cast/cast';
import { linkCastSession } from '../cast/castLink';
import { useTuner } from './useTuner';

// Drives the hook through a focus context that the test switches, and reads from the fake native
// player what was really started.
it('plays while its tab is in front, and goes back to a channel that is chosen again', async () => {
  vi.useFakeTimers();
  const { native, backOffice } = setUpPlayback();
  let isInFront = true;
  const wrapper = ({ children }: { readonly children: ReactNode }) => (
    <ScreenFocusContext value={isInFront}>{children}</ScreenFocusContext>
  );
  const { result, rerender } = renderHook(useTuner, { wrapper, initialProps: { channelId: 'a' } });
  await advance(1000);
  act(() => result.current.tuner.zap(1));
  await advance(1000);

  // The id is the same as at first, but the object is new. The hook makes its tuner anew when the
  // identity of the params changes, which is what brings 'a' back after the zap to 'b'.
  const params = { channelId: 'a' };
  rerender(params);
  await advance(1000);
  expect(native.startedUrls).toEqual(['a', 'b', 'a']);

  isInFront = false;
  // With the same params object the tuner stays the same, so what stops and later resumes the
  // stream is the focus alone.
  rerender(params);
  await advance(1000);
  expect([native.url, backOffice.countedIds]).toEqual([undefined, []]);
  isInFront = true;
  rerender(params);
  await advance(1000);
  expect(native.url).toBe('a');
});

// The two times enclose the moment of the switch: between 50 and 150 ms after the zap with a
// picture, between 990 and 1010 ms without one.
it.each([
  ['soon after its picture', true, 50, 100],
  ['after a while without one', false, 990, 20],
])('draws another channel %s', async (_, hasPicture, tooSoonMs, restMs) => {
  vi.useFakeTimers();
  const { native } = setUpPlayback();
  native.onStart = (url) => native.report('ready', { url });
  const { result } = renderHook(useTuner, { initialProps: { channelId: 'a' } });
  await advance(1000);
  // Taken away only after the first channel has reported ready, so it is just the zapped one that
  // stays without a picture.
  if (!hasPicture) native.onStart = undefined;
  act(() => result.current.tuner.zap(1));
  await advance(tooSoonMs);
  // The player is already on 'b' while the hook still returns 'a': what is drawn lags behind what
  // is tuned.
  expect([native.url, result.current.channel?.id]).toEqual(['b', 'a']);
  await advance(restMs);
  expect([result.current.channel?.id, result.current.status.isReady ?? false]).toEqual(['b', hasPicture]);
});

it('goes on with a replay in a receiver where it was, and here once that is let go', async () => {
  vi.useFakeTimers();
  const { native, player } = setUpPlayback({ settings: { TSTVType: 'AssetBased' } });
  native.onStart = (url) => native.report('ready', { url });
  // The programme ended a second ago, so it plays as a replay and not as live.
  mw.catalog.getEventById = async () =>
    playable(new EventObject('replay', '', undefined, new Date(0), new Date(Date.now() - 1000), 'a'));
  const { Connected, Disconnected } = ChromecastConnectionState;
  const session = new EventEmitter<{ change: [] }>();
  const castMedia = vi.fn<Cast['castMedia']>();
  let cast: Cast = { ...noCast, castMedia };
  const link: Partial<CastSession> = Object.assign(session, { getValue: () => cast });
  onTestFinished(linkCastSession(link as CastSession));
  const connect = async (current: ChromecastConnectionState, currentDevice?: CastDevice) => {
    // Each change makes a new object and moves the present state to `previous`. Leaving out the
    // device on disconnecting clears it.
    cast = { ...cast, currentDevice, connectionState: { current, previous: cast.connectionState.current } };
    act(() => session.notify('change'));
    await advance(1000);
  };

  renderHook(useTuner, { initialProps: { eventId: 'replay', position: 60 } });
  await advance(1000);
  // Differs from the 60 at which the replay began, so a handover that reused the starting position
  // would fail both expectations below.
  vi.spyOn(player, 'getBookmarkPosition').mockReturnValue(900);
  const start = vi.spyOn(player, 'start');
  await connect(Connected, { id: 'living room' });
  // The stream here has to be gone, and the receiver gets the position as its second argument.
  expect([native.url, castMedia.mock.lastCall?.[1]]).toEqual([undefined, 900]);
  await connect(Disconnected);
  // Playing here resumes at 900 too, passed within the third argument of start().
  expect(start.mock.lastCall?.[2]?.position).toBe(900);
});
