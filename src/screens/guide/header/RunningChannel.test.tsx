// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EventObject } from '../../../model/media/EventObject';
import { PlayerViews } from '../../../playback/PlayerViews';
import { playable } from '../../../testing/onDemandStage';
import { setUpPlayback } from '../../../testing/playbackStage';
import { advance, render } from '../../../testing/render';
import { ScreenFocusContext } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { RunningChannel } from './RunningChannel';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('begins no replay anew behind the guide, where its place would be lost', async () => {
  const { player, native } = setUpPlayback({ settings: { TSTVType: 'AssetBased' } });
  const now = Date.now();
  const replay = new EventObject('replay', '', undefined, new Date(now - 7200_000), new Date(now - 3600_000), 'a');
  const start = player.start(PlayerViews.Zapper, playable(replay), { position: 300 });
  await advance(1000);
  await start;
  render(
    <ScreenFocusContext value>
      <RunningChannel />
    </ScreenFocusContext>,
  );
  await advance(1000);
  expect(native.startedUrls).toEqual(['replay']);
});
