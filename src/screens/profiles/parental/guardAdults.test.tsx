// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { boProxy } from '../../../backoffice/core/boProxy';
import { mw } from '../../../core/mw';
import { PinState, ProfileType } from '../../../model/account/profile';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { Profile } from '../../../services/profile/Profile';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { guardAdults } from './guardAdults';

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
});

function household(pinState: PinState, isBenChild = true) {
  bindServices({ configuration: new Configuration() });
  const create = (id: string, type: ProfileType, isPCEnabled: boolean) => {
    const profile = new Profile({ id, name: id, type, pinState, isPCEnabled });
    const checkPin = vi.fn(async () => {});
    const setModifiableProperty = vi.fn(async () => {});
    return Object.assign(profile, { checkPin, setModifiableProperty });
  };
  const profiles = [create('Ann', ProfileType.Main, false), create('Ben', ProfileType.Normal, isBenChild)] as const;
  Object.assign(mw, { customer: serviceWith({ currentProfile: profiles[0], mainProfile: profiles[0], profiles }) });
  renderWithModals(<DialogHost />);
  return profiles;
}

const agree = async () => fireEvent.click(await screen.findByText(/ask for the pin/i));

async function enterPin() {
  await screen.findByTestId('pin_dots_0');
  await act(async () => {
    for (const digit of '1234') fireEvent.click(screen.getByTestId(`button_${digit}`));
  });
}

it('says whose profile is open to a child, and locks it with a PIN that the viewer knows', async () => {
  const [ann, ben] = household(PinState.ProfilePinNotRequired);
  const guarding = guardAdults();
  await agree();
  expect(ann.setModifiableProperty).not.toHaveBeenCalled();
  await enterPin();
  await guarding;
  expect(ann.setModifiableProperty.mock.calls).toEqual([['pinState', PinState.ProfilePinRequired]]);
  expect(ben.setModifiableProperty).not.toHaveBeenCalled();
});

it('names only those that are still open when one of them could not be locked', async () => {
  const [ann, ben] = household(PinState.ProfilePinNotRequired, false);
  ann.setModifiableProperty.mockImplementation(async () => ann.setProperty('pinState', PinState.ProfilePinRequired));
  ben.setModifiableProperty.mockRejectedValue(new Error('refused'));
  void guardAdults();
  expect(await screen.findByText(/Ann, Ben/)).toBeTruthy();
  await agree();
  await enterPin();
  expect(await screen.findByText(/Anyone can still switch to Ben/)).toBeTruthy();
});

it('has nothing to say where each adult has a PIN', async () => {
  household(PinState.ProfilePinRequired);
  await guardAdults();
  expect(screen.queryByRole('dialog')).toBeNull();
});

it('warns nobody of a profile that has just got locks of its own', async () => {
  const [ann] = household(PinState.ProfilePinNotRequired);
  await guardAdults(ann);
  expect(screen.queryByRole('dialog')).toBeNull();
});
