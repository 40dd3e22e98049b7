// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { mw } from '../../../core/mw';
import { SECOND_MS } from '../../../core/time';
import { PreviewObject } from '../../../model/media/PreviewObject';
import { TitleObject } from '../../../model/media/TitleObject';
import { zorvanAppState } from '../../../platform/zorvanAppState';
import { PlayerViews } from '../../../playback/PlayerViews';
import { CatalogEvent } from '../../../services/catalog/catalogEvents';
import { UserInactivityState } from '../../../services/inactivity/inactivityEvents';
import { playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { act, advance, render } from '../../../testing/render';
import { ScreenFocusContext } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { MediaPreview } from './MediaPreview';
import { TilePreview } from './TilePreview';

/**
 * The rest before a start that these tests reckon with: nothing may play at 1900 ms, and the clip
 * must be on by 2400 ms.
 */
const DELAY_MS = 2000;

const CLIP_MS = 12_000;

/**
 * Renders either the tile or the plain preview over a faked player, and returns one switch for
 * each reason to stop. Each switch takes true to bring the reason about and false to lift it.
 */
async function show({ isOnTile = false } = {}) {
  const stage = setUpOnDemand({ durationS: CLIP_MS / SECOND_MS });
  zorvanAppState.initialize({ beforeAppActive: async () => {} });
  const inactivityMonitor = Object.assign(new EventEmitter<Record<string, []>>(), {
    userInactivityState: UserInactivityState.Active,
  });
  const catalog = new EventEmitter<Record<string, []>>();
  // `mw` is shared and read by the hooks while they render, so it has to be patched before the
  // first `render`.
  Object.assign(mw, { inactivityMonitor });
  Object.assign(mw.catalog, { on: catalog.on.bind(catalog) });
  // The film's `isBlocked` reads this variable at each call, so `lock` can change the answer
  // without a new media object, which would be another prop.
  let isBlocked = false;
  const film = Object.assign(new TitleObject('film'), {
    previews: [playable(new PreviewObject('clip'))],
    isBlocked: () => isBlocked,
  });
  const draw = ({ isCovered = false, isEnabled = true } = {}) => (
    <ScreenFocusContext value={!isCovered}>
      {isOnTile ? (
        <TilePreview media={film} contentLocation="" />
      ) : (
        <MediaPreview
          media={film}
          playerView={PlayerViews.HeroBanner}
          contentLocation=""
          playbackEnabled={isEnabled}
          startMuted
        />
      )}
    </ScreenFocusContext>
  );
  const { rerender } = render(draw());
  const changes = {
    cover: (is: boolean) => rerender(draw({ isCovered: is })),
    withdraw: (is: boolean) => rerender(draw({ isEnabled: !is })),
    leave(is: boolean) {
      const state = is ? UserInactivityState.Inactive : UserInactivityState.Active;
      // The permission hook reads this property when it is told of a change, so it must be set
      // before `notify`.
      inactivityMonitor.userInactivityState = state;
      act(() => inactivityMonitor.notify(state));
    },
    lock(is: boolean) {
      isBlocked = is;
      act(() => catalog.notify(CatalogEvent.PCSettingsChanged));
    },
    hide: (is: boolean) => act(() => stage.lifecycle.setState(is ? 'background' : 'active')),
  };
  return { ...stage, changes };
}

beforeEach(() => void vi.useFakeTimers());

it('plays after a pause, once', async () => {
  const { native } = await show();
  await advance(DELAY_MS - 100);
  expect(native.url).toBeUndefined();
  await advance(500);
  expect([native.url, native.viewId, native.isMuted]).toEqual(['clip', PlayerViews.HeroBanner, true]);
  // 36 seconds are time enough for a second round after the delay; one would appear as another
  // 'clip' in `startedUrls`.
  await advance(3 * CLIP_MS);
  expect([native.url, native.startedUrls]).toEqual([undefined, ['clip']]);
});

it.each(['cover', 'withdraw', 'leave', 'lock', 'hide'] as const)(
  'stops while it is not to be seen (%s)',
  async (change) => {
    const { native, changes } = await show();
    await advance(DELAY_MS + 500);
    await changes[change](true);
    // Waits past the delay once more, so that a preview which stopped and then began again under
    // the same condition would be caught.
    await advance(DELAY_MS + 500);
    expect(native.url).toBeUndefined();
    await changes[change](false);
    // The preview was unmounted in between, so the full delay runs again: at 2500 ms the 12-second
    // clip has begun and is far from its end.
    await advance(DELAY_MS + 500);
    expect(native.url).toBe('clip');
  },
);

it('stays off on the tile of a viewer who was away', async () => {
  const { native, changes } = await show({ isOnTile: true });
  await advance(DELAY_MS + 500);
  expect(native.url).toBe('clip');
  // Unlike the 'leave' case above, coming back isn't enough here: the tile remembers the absence
  // for as long as it is mounted, so `startedUrls` still holds the single first start.
  changes.leave(true);
  changes.leave(false);
  await advance(DELAY_MS + 500);
  expect([native.url, native.startedUrls]).toEqual([undefined, ['clip']]);
});
