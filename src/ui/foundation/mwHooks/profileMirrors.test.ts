// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { Configuration } from '../../../app/config/Configuration';
import { mw } from '../../../core/mw';
import { ProfileType } from '../../../model/account/profile';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { CustomerEvent } from '../../../services/customer/customerEvents';
import { REFRESH_ALL, toRefreshedData } from '../../../services/customer/profileRefresh';
import { Profile } from '../../../services/profile/Profile';
import { ProfileEvent } from '../../../services/profile/profileEvents';
import { bindFakeAdapters } from '../../../testing/fakeAdapters';
import { episodeOf } from '../../../testing/mediaRecords';
import { act, renderHook } from '../../../testing/render';
import { bindServices, serviceWith } from '../../../testing/serviceStage';
import { useCurrentProfile } from './useCurrentProfile';
import { usePCTemporarilyDisabled } from './usePCTemporarilyDisabled';
import { useProfileProperties } from './useProfileProperties';
import { useProfilesList } from './useProfilesList';
import { useWatchList } from './useWatchList';

beforeEach(() => {
  vi.useFakeTimers();
  bindFakePlatform();
  const customer = serviceWith({ currentProfile: null, getCurrentProfile: () => mw.customer.currentProfile });
  bindServices({ customer, configuration: new Configuration() });
  bindFakeAdapters({ isFeatureSupported: () => false });
});

const profileOf = (name: string, type = ProfileType.Normal) => new Profile({ id: name, name, type });

function switchTo(to: Profile): void {
  const from = mw.customer.currentProfile;
  mw.customer.currentProfile = to;
  act(() => mw.customer.notify(CustomerEvent.ProfileChangeFinished, { from, to }));
}

function refreshTo(to: Profile, watchlist: boolean): void {
  const from = mw.customer.getCurrentProfile();
  const refreshedData = { ...toRefreshedData(REFRESH_ALL, true), watchlist };
  mw.customer.currentProfile = to;
  act(() => mw.customer.notify(CustomerEvent.CurrentProfileRefreshed, { from, to, refreshedData }));
}

test('the current profile changes at the end of a switch, and by a refresh that matters to the caller', () => {
  const [ann, refreshedAnn] = [profileOf('ann'), profileOf('ann')];
  const { result, rerender } = renderHook(() =>
    useCurrentProfile({ areRefreshedProfilesDataSignificant: ({ watchlist }) => watchlist }),
  );
  mw.customer.currentProfile = ann;
  rerender();
  expect(result.current).toBeUndefined();
  switchTo(ann);
  refreshTo(profileOf('ann'), false);
  expect(result.current).toBe(ann);
  refreshTo(refreshedAnn, true);
  expect(result.current).toBe(refreshedAnn);
});

test('the list begins with the main or the current profile, and stays the same list while it is equal', () => {
  const load = () => [profileOf('Carl'), profileOf('Bob'), profileOf('dora', ProfileType.Main), profileOf('anna')];
  mw.customer.profiles = load();
  const { result } = renderHook(() => useProfilesList({ areProfilesEqual: (a, b) => a.id === b.id }));
  const names = () => result.current.profiles.map(({ name }) => name);
  expect(names()).toEqual(['dora', 'anna', 'Bob', 'Carl']);
  switchTo(profileOf('Carl'));
  expect(names()).toEqual(['Carl', 'anna', 'Bob', 'dora']);

  const held = result.current.profiles;
  mw.customer.profiles = load();
  act(() => mw.customer.notify(CustomerEvent.ProfileListUpdate, { profiles: mw.customer.profiles }));
  expect(result.current.profiles).toBe(held);
});

test('a refresh that changes nothing renders nothing, and the new object is followed', () => {
  switchTo(profileOf('ann'));
  const useBoth = vi.fn(() => ({ list: useWatchList(), properties: useProfileProperties() }));
  const { result } = renderHook(useBoth);
  const refreshed = profileOf('ann');
  refreshTo(refreshed, false);
  expect(useBoth).toHaveBeenCalledOnce();

  const list = [episodeOf()];
  vi.spyOn(refreshed, 'watchList', 'get').mockReturnValue(list);
  act(() => refreshed.notify(ProfileEvent.WatchListChange));
  act(() => refreshed.setProperty('name', 'Annie'));
  expect(result.current).toMatchObject({ list, properties: { name: 'Annie' } });
});

test("one profile's pause of parental control is not shown for the next", () => {
  const [ann, ben] = [profileOf('ann'), profileOf('ben')];
  vi.spyOn(ann, 'pcTemporarilyDisabled', 'get').mockReturnValue(true);
  switchTo(ann);
  const { result, unmount } = renderHook(usePCTemporarilyDisabled);
  expect(result.current.pcTemporarilyDisabled).toBe(true);
  switchTo(ben);
  expect(result.current.pcTemporarilyDisabled).toBe(false);
  unmount();
  expect([ann, ben].some((profile) => profile.hasListeners(ProfileEvent.PCTemporarilyDisabledChange))).toBe(false);
});
