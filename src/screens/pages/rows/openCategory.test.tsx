// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { boProxy } from '../../../backoffice/core/boProxy';
import { Menu } from '../../../cms/Menu';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { ReportersBuilder } from '../../../reporting/ReportersBuilder';
import type { Profile } from '../../../services/profile/Profile';
import { renderWithModals, speakEnglish } from '../../../testing/modalStage';
import { act, screen } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import type { AppNavigation } from '../../../ui/frame/navigation/useNavigation';
import { DialogHost } from '../../../ui/kit/modal/DialogHost';
import { openCategory } from './openCategory';
// Loaded by now, however busy the machine is.
import '../../profiles/parental/authorizeAdult';

beforeAll(async () => {
  bindFakePlatform();
  boProxy.reportersBuilder = new ReportersBuilder();
  await speakEnglish();
});

async function press(customer: object) {
  bindServices({ configuration: new Configuration(), customer: serviceWith(customer) });
  renderWithModals(<DialogHost />);
  const dispatch = vi.fn();
  const navigation = { dispatch } as Partial<AppNavigation> as AppNavigation;
  await openCategory(navigation, new Menu({ ...Menu.empty, slug: 'plain' }));
  expect(dispatch).toHaveBeenCalledOnce();
  await act(async () => void openCategory(navigation, new Menu({ ...Menu.empty, slug: 'adults', isAdult: true })));
  return dispatch;
}

it.each([
  {
    viewer: 'who may see it although others are locked',
    profile: { isPCEnabled: true, showAdultContent: true },
    isAsked: true,
  },
  {
    viewer: 'from whom it has just been hidden',
    profile: { isPCEnabled: true, showAdultContent: false },
    isAsked: true,
  },
  { viewer: 'who protects it', profile: { isPCEnabled: false, protectAdultContent: true }, isAsked: true },
  { viewer: 'without any lock', profile: { isPCEnabled: false, protectAdultContent: false }, isAsked: false },
])('asks a viewer $viewer for the PIN before a category for adults: $isAsked', async ({ profile, isAsked }) => {
  const currentProfile = { isMain: true, ...profile } as Partial<Profile> as Profile;
  const dispatch = await press({ currentProfile, mainProfile: currentProfile, profiles: [currentProfile] });
  if (isAsked) await screen.findByTestId('modal_pinpad');
  expect(dispatch).toHaveBeenCalledTimes(isAsked ? 1 : 2);
});

it('offers a guest, who has no PIN, to sign in', async () => {
  const dispatch = await press({ currentProfile: { protectAdultContent: true }, isAnonymous: true });
  expect(await screen.findByTestId('modal_account_needed')).toBeTruthy();
  expect(dispatch).toHaveBeenCalledOnce();
});
