// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { createDelegatedPromise } from '../../../core/delegatedPromise';
import { PinState, ProfileType } from '../../../model/account/profile';
import { Profile } from '../../../services/profile/Profile';
import { act, renderHook } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { useFreshProfiles } from './useFreshProfiles';
import { useProfileSwitch } from './useProfileSwitch';

bindServices({ configuration: new Configuration() });
const profileOf = (id: string, pinState?: PinState) =>
  new Profile({ id, name: id, type: ProfileType.Normal, pinState });
const [ann, ben, protectedAnn] = [profileOf('ann'), profileOf('ben'), profileOf('ann', PinState.ProfilePinRequired)];

it.each([
  { what: 'goes on with a profile that is still there', remaining: [ann, ben], choices: [] },
  { what: 'has somebody else chosen where another device has deleted it', remaining: [ann], choices: [[null]] },
])('$what', async ({ remaining, choices }) => {
  const setCurrentProfile = vi.fn(async () => {});
  const customer = serviceWith({
    currentProfile: ben,
    profiles: [ann, ben],
    setCurrentProfile,
    async refreshProfiles() {
      customer.profiles = remaining;
    },
    getCachedProfileById: (id: string) => customer.profiles.find((profile) => profile?.id === id) ?? null,
  });
  bindServices({ customer });
  await act(async () => void renderHook(() => useFreshProfiles()));
  expect(setCurrentProfile.mock.calls).toEqual(choices);
});

it.each([
  { change: 'another device has protected it', profiles: [protectedAnn, ben], isPinAsked: true },
  { change: 'another device has deleted it', profiles: [ben], isPinAsked: false },
  { change: 'the viewer has gone', profiles: [ann, ben], hasGone: true, isPinAsked: false },
])('lets nobody into a profile if, by the time of the answer, $change', async (row) => {
  const setCurrentProfile = vi.fn(async () => {});
  const answer = createDelegatedPromise();
  const customer = serviceWith({
    currentProfile: ben,
    profiles: [ann, ben],
    setCurrentProfile,
    refreshProfiles: () => answer.promise,
    getCachedProfileById: (id: string) => customer.profiles.find((profile) => profile?.id === id) ?? null,
  });
  bindServices({ customer });
  const { result, unmount } = renderHook(() => {
    useFreshProfiles();
    return useProfileSwitch();
  });
  await act(async () => void result.current.switchProfile(ann));
  if (row.hasGone) unmount();
  customer.profiles = row.profiles;
  await act(async () => answer.delegate.resolve());
  expect(setCurrentProfile).not.toHaveBeenCalled();
  expect(Boolean(result.current.renderPopup())).toBe(row.isPinAsked);
});
