// @vitest-environment jsdom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { boProxy } from '../../../backoffice/core/boProxy';
import { TitleObject } from '../../../model/media/TitleObject';
import { playable, setUpOnDemand } from '../../../testing/onDemandStage';
import { act, advance, render, screen } from '../../../testing/render';
import { Fingerprint, getFingerprintPlace } from './Fingerprint';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.restoreAllMocks());

const film = playable(new TitleObject('film'));
const isShown = () => screen.queryByTestId('fingerprint') !== null;

it.each([
  { when: 'once', fingerprintRepeatTime: 0, later: false },
  { when: 'again and again', fingerprintRepeatTime: 20, later: true },
])('shows the label $when after each start', async ({ fingerprintRepeatTime, later }) => {
  const settings = { fingerprintEnabled: true, fingerprintRepeatTime };
  const { start, stop } = setUpOnDemand({ settings });
  vi.spyOn(boProxy, 'sso', 'get').mockImplementation(() => {
    throw new Error('signed out');
  });
  render(<Fingerprint />);
  await act(() => start(film));
  await advance(4000);
  expect(isShown()).toBe(false);
  await advance(2500);
  expect(isShown()).toBe(true);
  await advance(5000);
  expect(isShown()).toBe(false);
  await advance(20_000);
  expect(isShown()).toBe(later);
  await act(stop);
  expect(isShown()).toBe(false);
});

it.each([
  { name: 'at random within margins', layout: 'Randomized', offset: 10, label: 20, place: 40 },
  { name: 'at its place, pulled back to the picture', layout: 'Fixed', offset: 95, label: 20, place: 80 },
  { name: 'at the corner if it is too large', layout: 'Fixed', offset: 50, label: 300, place: 0 },
])('stands $name', ({ layout, offset, label, place }) => {
  setUpOnDemand({ settings: { fingerprintLayout: layout, fingerprintOffsetX: offset, fingerprintOffsetY: offset } });
  const square = (length: number) => ({ width: length, height: length });
  const found = getFingerprintPlace(square(label), square(100), () => 0.5);
  expect(found).toEqual({ top: place, left: place, opacity: 1 });
});
