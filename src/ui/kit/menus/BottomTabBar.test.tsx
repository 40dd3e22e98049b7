// @vitest-environment jsdom

import { expect, it, vi } from 'vitest';
import { ChromecastConnectionState } from '../../../model/media/mediaTypes';
import { render, screen } from '../../../testing/render';
import { ChromecastContext } from '../../foundation/ChromecastContext';
import { Text } from '../../foundation/elements/Text';
import { BlackPortal } from '../modal/portals/namedPortals';
import { BottomTabBar } from './BottomTabBar';
import { bottomTabBarPortalName } from './tabBarPortals';

const { Disconnected, MediaConnected } = ChromecastConnectionState;

it.each([
  { what: 'lie on the bar', current: Disconnected, isLifted: false },
  { what: 'are lifted over the cast controls', current: MediaConnected, isLifted: true },
])('lends a place to buttons, which $what', ({ current, isLifted }) => {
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
      />
    </ChromecastContext>,
  );
  const slot = screen.getByText('Filter').closest<HTMLElement>('[style*=bottom]');
  const lift =
    Number.parseFloat(slot?.style.bottom ?? '') - Number.parseFloat(screen.getByTestId('menubar').style.height);
  expect(lift > 0).toBe(isLifted);
});
