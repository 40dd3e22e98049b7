// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { mw } from '../../../core/mw';
import { EventObject } from '../../../model/media/EventObject';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCPolicyBase } from '../../../model/parental/PCPolicyBase';
import { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { PCType } from '../../../model/parental/ratings';
import { PlayerViews } from '../../../playback/PlayerViews';
import { setUpPlayback } from '../../../testing/playbackStage';
import { act, advance, renderHook } from '../../../testing/render';
import { useExtendedRatingOverlay } from './useExtendedRatingOverlay';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.restoreAllMocks());

it('shows the rating at the start for its time, after the controls, and never beside them', async () => {
  const ratingConfiguration = new PCRatingConfiguration({
    authority: 'DJCTQ',
    ratingDisplayProperties: {
      extendedDisplayEnabled: true,
      onPlaybackStart: { enabled: true, offsetInSeconds: 5 },
      onUserInteraction: { enabled: true },
    },
  });
  const { native, player, channels } = setUpPlayback();
  const policy = { type: PCType.RatingsBased, findRatingConfiguration: () => ratingConfiguration };
  vi.spyOn(PCPolicy, 'getInstance').mockReturnValue(policy as Partial<PCPolicyBase> as PCPolicyBase);
  native.onStart = (url) => native.report('ready', { url });
  const media = new EventObject('film', '', undefined, new Date(0), new Date(1), 'a');
  Object.assign(media, { pcRatings: [{ authority: 'DJCTQ', value: '14', minimumAge: 14, advisories: [] }] });
  const initialProps = { media, overlayVisible: false };
  const { result, rerender } = renderHook(useExtendedRatingOverlay, { initialProps });
  expect(result.current).toBe(false);

  await act(async () => void mw.players.main.start(PlayerViews.Zapper, channels[0]));
  await advance(1000);
  expect(result.current).toBe(true);
  await advance(5000);
  expect(result.current).toBe(false);

  rerender({ media, overlayVisible: true });
  expect(result.current).toBe(false);
  rerender({ media, overlayVisible: false });
  await advance(60_000);
  expect(result.current).toBe(true);
  rerender({ media, overlayVisible: true });
  expect(result.current).toBe(false);
  await act(() => player.stop());
});
