import { describe, expect, it } from 'vitest';
import { getPanelBox, getPlayerBox, PlayerViewLocation } from './playerBoxes';
import { findPlayerLocation } from './usePlayerLocation';

const { Embedded, Fullscreen, Floating } = PlayerViewLocation;

it.each([
  { isLandscape: false, floating: false, supportedOrientation: 'all', location: Embedded },
  { isLandscape: true, floating: false, supportedOrientation: 'all', location: Fullscreen },
  { isLandscape: false, floating: false, supportedOrientation: 'landscape', location: Fullscreen },
  { isLandscape: false, floating: true, supportedOrientation: 'all', location: Floating },
  { isLandscape: true, floating: true, supportedOrientation: 'all', location: Fullscreen },
  // The viewer has made it small again, and the window can't follow.
  { isLandscape: true, floating: true, supportedOrientation: 'portrait', location: Floating },
] as const)(
  'stands $location: landscape $isLandscape, floating $floating, asked for $supportedOrientation',
  (given) => {
    expect(findPlayerLocation(given)).toBe(given.location);
  },
);

describe.each([false, true])('read from right to left: %s', (isRtl) => {
  const window = { width: 1024, height: 768 };
  const tablet = { window, insets: { top: 0, right: 0, bottom: 0, left: 0 }, menuHeight: 70, castHeight: 0, isRtl };

  it('the open panel and the picture share the window', () => {
    const panel = getPanelBox(tablet, true);
    const picture = getPlayerBox(Fullscreen, tablet, true);
    const [first, second] = isRtl ? [picture, panel] : [panel, picture];
    expect([first.x, first.x + first.width, second.x + second.width]).toEqual([0, second.x, window.width]);
    expect(picture.width / picture.height).toBeCloseTo(window.width / window.height);
    expect(picture.y + picture.height).toBeLessThan(window.height - tablet.menuHeight);
  });

  it('the picture beside the panel makes way for cast controls only where they would cover it', () => {
    const place = (castHeight: number) => getPlayerBox(Fullscreen, { ...tablet, castHeight }, true);
    expect(place(128)).toEqual(place(0));
    expect(place(300).y + place(300).height).toBeCloseTo(window.height - tablet.menuHeight - 300);
  });

  it('the closed panel is out of sight', () => {
    const { x, width } = getPanelBox(tablet, false);
    expect(x + width <= 0 || x >= window.width).toBe(true);
  });
});
