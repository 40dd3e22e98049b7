// @vitest-environment jsdom

import { expect, it, vi } from 'vitest';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { render, screen } from '../../../testing/render';
import { ChromecastContext } from '../../foundation/ChromecastContext';
import { Text } from '../../foundation/elements/Text';
import { BlackPortal } from '../modal/portals/namedPortals';
import { zorvanLazy } from '../zorvanLazy';
import { BottomTabBar } from './BottomTabBar';
import { bottomTabBarPortalName } from './tabBarPortals';

const { Disconnected, MediaConnected } = ChromecastConnectionState;

function open(canCast: boolean, current: ChromecastConnectionState) {
  bindFakePlatform({ cast: { isChromecastSupported: () => canCast, stop: vi.fn(), teardown: vi.fn() } });
  const load = vi.fn(async () => () => <Text>Casting</Text>);
  const connectionState = { current, previous: Disconnected };
  render(
    <ChromecastContext value={{ connectionState, availableDevices: [], remoteControlHeight: 0 }}>
      <BlackPortal name={bottomTabBarPortalName}>
        <Text>Filter</Text>
      </BlackPortal>
      <BottomTabBar
        state={{ key: 'tabs', index: 0, routes: [] }}
        descriptors={{}}
        navigation={{ emit: vi.fn(), dispatch: vi.fn() }}
        CastController={zorvanLazy(load)}
      />
    </ChromecastContext>,
  );
  const slot = screen.getByText('Filter').closest<HTMLElement>('[style*=bottom]');
  const lift =
    Number.parseFloat(slot?.style.bottom ?? '') - Number.parseFloat(screen.getByTestId('menubar').style.height);
  return { load, lift };
}

it('never fetches the cast controller where casting is not offered, and keeps lent buttons on the bar', () => {
  const { load, lift } = open(false, Disconnected);
  expect(load).not.toHaveBeenCalled();
  expect(lift).toBe(0);
});

it('shows the cast controller, and lifts lent buttons over it', async () => {
  expect(open(true, MediaConnected).lift).toBeGreaterThan(0);
  await screen.findByText('Casting');
});
