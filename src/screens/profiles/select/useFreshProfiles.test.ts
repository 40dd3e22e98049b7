// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { ProfileType } from '../../../model/account/profile';
import { Profile } from '../../../services/profile/Profile';
import { act, renderHook } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { useFreshProfiles } from './useFreshProfiles';

bindServices({ configuration: new Configuration() });
const [ann, ben] = ['ann', 'ben'].map((id) => new Profile({ id, name: id, type: ProfileType.Normal }));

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
