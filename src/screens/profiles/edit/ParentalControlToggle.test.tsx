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

it.each<[Partial<ProfileProperties>, boolean, boolean]>([
  [{}, true, false],
  [{ pcRatings: { Board: 'R' } }, true, true],
  [{ isPCEnabled: true }, false, false],
])('stores the switch alone, and says what holds: with %j it is on: %s, with a limit: %s', async (values, ...state) => {
  const { changes, told } = await press(values);
  expect(changes).toEqual([['isPCEnabled', state[0]]]);
  expect(told).toEqual([state]);
});

it('says nothing where that was refused', async () => {
  expect((await press({}, false)).told).toEqual([]);
});
