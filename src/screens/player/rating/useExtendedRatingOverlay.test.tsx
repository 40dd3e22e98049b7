// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { mw } from '../../../core/mw';
import { EventObject } from '../../../model/media/EventObject';
import { PCPolicy } from '../../../model/parental/PCPolicy';
import type { PCPolicyBase } from '../../../model/parental/PCPolicyBase';
import { PCRatingConfiguration } from '../../../model/parental/PCRatingConfiguration';
import { PCType } from '../../../model/parental/ratings';
import { PlayerViews } from '../../../playback/PlayerViews';
import { PlayerEvent } from '../../../playback/playerEvents';
import { setUpPlayback } from '../../../testing/playbackStage';
import { act, advance, renderHook } from '../../../testing/render';
import { useExtendedRatingOverlay } from './useExtendedRatingOverlay';

beforeEach(() => void vi.useFakeTimers());
// Removes the spy on `PCPolicy.getInstance`, so each test sees only the rules it set up itself.
afterEach(() => void vi.restoreAllMocks());

type Rules = Partial<Record<'onPlaybackStart' | 'onEventStart' | 'onUserInteraction', object>>;

/**
 * Prepares a policy whose rating configuration has the extended display on and just the given
 * rules; a rule that is left out isn't configured at all.
 */
function setUp(rules: Rules) {
  const ratingConfiguration = new PCRatingConfiguration({
    authority: 'DJCTQ',
    ratingDisplayProperties: { extendedDisplayEnabled: true, ...rules },
  });
  const stage = setUpPlayback();
  const policy = { type: PCType.RatingsBased, findRatingConfiguration: () => ratingConfiguration };
  vi.spyOn(PCPolicy, 'getInstance').mockReturnValue(policy as Partial<PCPolicyBase> as PCPolicyBase);
  // Answers each native start with 'ready' at once, so a test needn't report it by hand.
  stage.native.onStart = (url) => stage.native.report('ready', { url });
  return stage;
}

/**
 * Without ratings the programme counts as unrated.
 */
function programme(id: string, ...pcRatings: object[]): EventObject {
  return Object.assign(new EventObject(id, '', undefined, new Date(0), new Date(1), 'a'), { pcRatings });
}

const FOURTEEN = { authority: 'DJCTQ', value: '14', minimumAge: 14, advisories: [] };

// Follows one programme from before playback, through the timed display at the start, to the
// display after the controls have gone.
it('shows the rating at the start for its time, after the controls, and never beside them', async () => {
  const { player, channels } = setUp({
    onPlaybackStart: { enabled: true, offsetInSeconds: 5 },
    onUserInteraction: { enabled: true },
  });
  const media = programme('film', FOURTEEN);
  const initialProps = { media, overlayVisible: false };
  const { result, rerender } = renderHook(useExtendedRatingOverlay, { initialProps });
  expect(result.current).toBe(false);

  // Until playback starts the hook returned false, though the media has a rating and no controls
  // are up.
  await act(async () => void mw.players.main.start(PlayerViews.Zapper, channels[0]));
  await advance(1000);
  expect(result.current).toBe(true);
  // Six seconds in all, which is past the 5 seconds of the rule.
  await advance(5000);
  expect(result.current).toBe(false);

  // While the controls are up the rating stays away.
  rerender({ media, overlayVisible: true });
  expect(result.current).toBe(false);
  rerender({ media, overlayVisible: false });
  // `onUserInteraction` has no `offsetInSeconds` here, so the rating is still there a minute after
  // the controls went.
  await advance(60_000);
  expect(result.current).toBe(true);
  rerender({ media, overlayVisible: true });
  expect(result.current).toBe(false);
  await act(() => player.stop());
});

// Only `onPlaybackStart` is configured, so whatever appears in this test must come from the start
// of playback and not from a change of programme.
it('shows it once the controls of the start have gone, and a later programme by the rule for programmes', async () => {
  const { player, channels } = setUp({ onPlaybackStart: { enabled: true, offsetInSeconds: 5 } });
  const [rated, unrated] = [programme('rated', FOURTEEN), programme('unrated')];
  const begin = (event: EventObject) =>
    act(() => player.notify(PlayerEvent.MediaUpdate, { event, changedPosition: 0 }));
  const { result, rerender } = renderHook(useExtendedRatingOverlay, {
    initialProps: { media: rated, overlayVisible: true },
  });
  await act(async () => void player.start(PlayerViews.Zapper, channels[0]));
  // The controls stay up for as long as the rule lasts. The 5 seconds must therefore count from
  // when they go: the rating shows right after the next render and is gone 5 seconds later.
  await advance(5000);
  rerender({ media: rated, overlayVisible: false });
  expect(result.current).toBe(true);
  await advance(5000);
  expect(result.current).toBe(false);

  // The second playback begins with a programme that has no rating, so the start has nothing to
  // show.
  rerender({ media: unrated, overlayVisible: false });
  await act(async () => void player.start(PlayerViews.Zapper, channels[1]));
  await advance(1000);
  // Announces the unrated programme and then the rated one, as when one follows the other on the
  // same channel without a new start.
  begin(unrated);
  begin(rated);
  rerender({ media: rated, overlayVisible: false });
  // The rated programme came by a change during playback, and no `onEventStart` rule was given, so
  // nothing may show.
  expect(result.current, 'which is off').toBe(false);
  await act(() => player.stop());
});
