// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import type { BannerAdReports } from '../../../platform/advertising';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { act, render, waitFor } from '../../../testing/render';
import { useGoogleAdOverlay } from './useGoogleAdOverlay';

/**
 * Turns the hook's three flags into text, such as 'enabled loading', and mounts the overlay,
 * without which no banner is requested.
 */
function Screen(options: Parameters<typeof useGoogleAdOverlay>[0]) {
  const { googleAdEnabled, googleAdLoading, googleAdVisible, renderGoogleAdOverlay } = useGoogleAdOverlay(options);
  const facts = [googleAdEnabled && 'enabled', googleAdLoading && 'loading', googleAdVisible && 'visible'];
  return (
    <>
      <output>{facts.filter(Boolean).join(' ')}</output>
      {renderGoogleAdOverlay()}
    </>
  );
}

/** The banners that the platform was asked for, and what the screen then sees. */
function setUp(googleAdUnitId: string, hasSdk = true) {
  const banners: BannerAdReports[] = [];
  const remove = vi.fn();
  const showBanner = (_container: HTMLElement, _banner: object, reports: BannerAdReports) => {
    banners.push(reports);
    // The overlay hands this to React as its effect's cleanup, so the number of calls tells how
    // often a banner was taken down.
    return remove;
  };
  bindFakePlatform(hasSdk ? { ads: { initialize: async () => {}, showBanner } } : {});
  bindFakeMiddleware({ configuration: { googleAdUnitId, googleAdSize: 'BANNER' } as never });
  const { container, rerender } = render(<Screen enabled />);
  return {
    banners,
    remove,
    see: () => container.querySelector('output')?.textContent,
    show: (options: Parameters<typeof Screen>[0]) => rerender(<Screen {...options} />),
  };
}

it('shows a banner once it has loaded, keeps it while it is covered, and asks anew after a failure', async () => {
  const { banners, remove, see, show } = setUp('unit');
  // The overlay's code arrives through a dynamic import, so the request comes some time after the
  // first render.
  await waitFor(() => expect(banners).toHaveLength(1));
  expect(see()).toBe('enabled loading');
  act(() => banners[0]?.onAdLoaded());
  expect(see()).toBe('enabled visible');
  show({ enabled: true, visible: false });
  // Covering it changes only the flag: the overlay stays mounted, and remove hasn't been called.
  expect([see(), remove.mock.calls.length]).toEqual(['enabled', 0]);

  act(() => banners[0]?.onAdFailedToLoad());
  // The failure has left the state Idle. Switching off and on again starts it over at Loading and
  // mounts the overlay anew, which makes the second request.
  show({ enabled: false });
  show({ enabled: true });
  expect([see(), banners.length]).toEqual(['enabled loading', 2]);
});

it('stays away without a unit, and where the platform has no banners', async () => {
  expect(setUp('').see()).toBe('');
  const { see } = setUp('unit', false);
  // Without an ads service the overlay must first mount before it can report Idle and end the
  // loading.
  await waitFor(() => expect(see()).toBe('enabled'));
});
