// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import type { ProfileProperties } from '../../../model/account/profile';
import { PinState } from '../../../model/account/profile';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { bindFakeModelContext } from '../../../testing/fakeModelContext';
import { speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, render, screen } from '../../../testing/render';
import { ParentalControlToggle } from './ParentalControlToggle';

async function press(values: Partial<ProfileProperties>, isAccepted = true) {
  bindFakePlatform();
  await speakEnglish();
  bindFakeModelContext();
  const change = vi.fn(async () => isAccepted);
  const onChanged = vi.fn(async () => {});
  const settings = { values: { pinState: PinState.ProfilePinNotRequired, ...values }, change, onChanged };
  render(<ParentalControlToggle {...settings} onCreatePin={async () => {}} />);
  await act(async () => fireEvent.click(screen.getByTestId('toggle')));
  return { changes: change.mock.calls, told: onChanged.mock.calls };
}

it.each<[Partial<ProfileProperties>, unknown[][]]>([
  [
    {},
    [
      ['pcRatings', { Board: 'G' }],
      ['isPCEnabled', true],
    ],
  ],
  [{ pcRatings: { Board: 'R' } }, [['isPCEnabled', true]]],
  [{ isPCEnabled: true }, [['isPCEnabled', false]]],
])('locks something as soon as it is on: with %j it stores %j', async (values, stored) => {
  expect((await press(values)).changes).toEqual(stored);
});

it.each([
  [true, [[true]]],
  [false, []],
])('says that it is on if that was stored: %s', async (isAccepted, told) => {
  expect((await press({}, isAccepted)).told).toEqual(told);
});
