// @vitest-environment jsdom
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { mw } from '../../../core/mw';
import { MINUTE_MS, SECOND_MS } from '../../../core/time';
import { loadAllTexts } from '../../../i18n/translationLoader';
import { PinState, ProfileType } from '../../../model/account/profile';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { Profile } from '../../../services/profile/Profile';
import { pressBack, renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, advance, fireEvent, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { ProfileSelectBody } from './ProfileSelectBody';
import { filterProfiles } from './profileChoices';

vi.mock('../../../platform/flags', async (load) => ({ ...(await load<object>()), isMobile: true, isBigScreen: false }));

// A profile takes the operator's defaults as it is made.
bindFakePlatform();
bindServices({ configuration: new Configuration() });

const pinState = PinState.ProfilePinRequired;
const ann = new Profile({ id: 'ann', name: 'Ann', type: ProfileType.Main, pinState });
const ben = new Profile({ id: 'ben', name: 'Ben', type: ProfileType.Normal, isPCEnabled: true });
const eve = new Profile({ id: 'eve', name: 'Eve', type: ProfileType.Normal });
const setCurrentProfile = vi.fn(async (_profile: Profile | null, _pin?: string) => {});
const onClose = vi.fn();
const onCancel = vi.fn();
const refreshProfiles = vi.fn(async () => {});

const open = () => renderWithModals(<ProfileSelectBody onClose={onClose} onCancel={onCancel} />);
let list: ReturnType<typeof open>;

beforeAll(async () => {
  await speakEnglish();
  await loadAllTexts();
});

beforeEach(() => {
  vi.clearAllMocks();
  const profiles = [ann, ben, eve];
  const customer = serviceWith({
    currentProfile: ben,
    mainProfile: ann,
    profiles,
    setCurrentProfile,
    refreshProfiles,
    getAvatarPictureUrl: () => new Promise(() => {}),
    getCachedProfileById: (id: string) => profiles.find((profile) => profile.id === id) ?? null,
  });
  bindServices({ configuration: new Configuration(), customer });
  vi.spyOn(ann, 'checkPin').mockResolvedValue();
  list = open();
});

const press = (name: string) => act(async () => void fireEvent.click(screen.getByTestId(`button_${name}`)));

it('lets another viewer in with the PIN that was accepted, also after a second press', async () => {
  await press('ann_main_profile');
  await press('ann_main_profile');
  await screen.findByTestId('modal_pinpad');
  for (const digit of '1234') await press(digit);
  expect(setCurrentProfile.mock.calls).toEqual([[ann, '1234']]);
  expect([onClose.mock.calls, onCancel.mock.calls]).toEqual([[[]], []]);
});

it('lets nobody into a profile that another device has deleted while its PIN was given', async () => {
  await press('ann_main_profile');
  await screen.findByTestId('modal_pinpad');
  Object.assign(mw.customer, { getCachedProfileById: () => null });
  for (const digit of '1234') await press(digit);
  expect([setCurrentProfile, onClose, onCancel].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 0]);
});

it('changes nothing for who turns back from the PIN', async () => {
  await press('ann_main_profile');
  await screen.findByTestId('modal_pinpad');
  await press('cancel');
  expect([setCurrentProfile, onClose, onCancel].map(({ mock }) => mock.calls.length)).toEqual([0, 1, 1]);
});

it.each([
  { name: 'ben', what: 'nobody is let in anew', switches: [], result: [{ sameProfileSelected: true }] },
  { name: 'eve', what: 'no PIN is asked for', switches: [[eve, '']], result: [] },
])('closes at once for $name: $what', async ({ name, switches, result }) => {
  await press(name);
  expect(setCurrentProfile.mock.calls).toEqual(switches);
  expect([onClose.mock.calls, onCancel.mock.calls]).toEqual([[result], []]);
  expect(mw.customer.currentProfile).toBe(ben);
});

it('takes a choice back that still waits for the profiles to be read anew, and stays open', async () => {
  list.unmount();
  vi.useFakeTimers();
  refreshProfiles.mockReturnValueOnce(new Promise(() => {}));
  open();
  await press('eve');
  await advance(SECOND_MS);
  await pressBack();
  await advance(MINUTE_MS);
  expect([setCurrentProfile, onClose, onCancel].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 0]);
});

it('counts the main profile among the adults, whatever it has switched on', () => {
  const main = new Profile({ id: 'main', name: 'Main', type: ProfileType.Main, isPCEnabled: true });
  expect(filterProfiles([main, ben, eve], 'adult')).toEqual([main, eve]);
  expect(filterProfiles([ann, ben, eve], 'child')).toEqual([ben]);
});
