// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { boProxy } from '../../../backoffice/core/boProxy';
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { mw } from '../../../core/mw';
import { PinProtectionLevel, ProfileType } from '../../../model/account/profile';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import { Profile } from '../../../services/profile/Profile';
import { pressBack, renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { wasUnlockModalAborted, wasUnlockModalCanceled } from './UnlockModalRejection';
import type { UnlockModalControl } from './useUnlockModal';
import { useUnlockModal } from './useUnlockModal';

let control: UnlockModalControl;
let sam: Profile;

function Screen() {
  control = useUnlockModal();
  return control.renderUnlockModal();
}

function profileOf(name: string, type: ProfileType, pin: string): Profile {
  const profile = new Profile({ id: name, name, type });
  profile.checkPin = async (typed) => {
    if (typed !== pin) throw new MWError(MWErrorType.IncorrectPin);
  };
  profile.setPin = vi.fn(async (next) => {
    pin = next;
  });
  return profile;
}

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
  // On a busy machine it loads for longer than a test waits.
  await import('./UnlockModal');
});

async function ask(settings: Partial<Configuration>): Promise<Promise<string>[]> {
  const all = { pinProtectionLevel: PinProtectionLevel.Profile, ...settings };
  const configuration = Object.create(new Configuration(), Object.getOwnPropertyDescriptors(all));
  bindServices({ configuration });
  const main = profileOf('Ann', ProfileType.Main, '1234');
  sam = profileOf('Sam', ProfileType.Normal, '9999');
  Object.assign(mw, { customer: serviceWith({ currentProfile: sam, mainProfile: main, profiles: [main, sam] }) });
  renderWithModals(<Screen />);
  let answer = Promise.resolve('');
  act(() => {
    answer = control.authorizeProfile(sam);
    answer.catch(() => {});
  });
  await screen.findByTestId('pin_dots_0');
  return [answer];
}

async function enter(pin: string): Promise<void> {
  await act(async () => {
    for (const digit of pin) fireEvent.click(screen.getByTestId(`button_${digit}`));
  });
}

it('gives a profile the default PIN for that of the main one, and then three new tries', async () => {
  const [answer] = await ask({ defaultProfilePin: '0000' });
  for (const pin of ['1111', '2222', '3333']) await enter(pin);
  fireEvent.click(screen.getByText(/forgot it/i));
  fireEvent.click(screen.getByText(/^reset$/i));
  await enter('1234');
  expect(sam.setPin).toHaveBeenCalledExactlyOnceWith('0000');
  expect(screen.getByTestId('popup_message_1').textContent).toContain('0000');
  fireEvent.click(screen.getByTestId('button_ok'));
  for (const pin of ['1111', '2222', '0000']) await enter(pin);
  expect(await answer).toBe('0000');
});

it('takes no outage for a wrong PIN, however long it lasts', async () => {
  const [answer] = await ask({});
  await enter('1111');
  const { checkPin } = sam;
  sam.checkPin = () => Promise.reject(new MWError(MWErrorType.NetworkRequestFailed));
  for (let tries = 0; tries < 4; tries++) await enter('9999');
  expect(screen.getByTestId('pin_title').textContent).not.toMatch(/wrong/);
  expect(screen.getByTestId('pin_message').textContent).toMatch(/can’t check/);
  sam.checkPin = checkPin;
  await enter('9999');
  expect(await answer).toBe('9999');
});

it('asks for the PIN of the account as often as it takes, and turns back only with the viewer', async () => {
  const [answer] = await ask({ pinProtectionLevel: PinProtectionLevel.Account });
  for (let tries = 0; tries < 10; tries++) await enter('1111');
  expect(screen.getByTestId('pin_title').textContent).toMatch(/wrong/);
  pressBack();
  const rejection = await answer?.catch((reason: unknown) => reason);
  expect([wasUnlockModalAborted(rejection), wasUnlockModalCanceled(rejection)]).toEqual([true, false]);
});

it('a newer request cancels the one before', async () => {
  const [answer] = await ask({});
  act(() => void control.authorizeWithAdultProfile().catch(() => {}));
  expect(wasUnlockModalCanceled(await answer?.catch((reason: unknown) => reason))).toBe(true);
});
