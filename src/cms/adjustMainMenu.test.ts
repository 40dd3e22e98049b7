/*
 * Checks which entries `adjustMainMenu` leaves, adds and disables, and in what order, for several
 * devices, configurations and viewers. A case calls `runOn` to set up the device, builds a menu
 * and mostly compares the outcome as one line of slugs. The platform modules are mocked, so a
 * single run can play a phone and a television in turn.
 */
import { expect, test, vi } from 'vitest';
import { bindFakeAdapterContext } from '../testing/fakeAdapterContext';
import { bindFakeMiddleware } from '../testing/fakeMiddleware';
import { adjustMainMenu } from './adjustMainMenu';
import { CMSMapper } from './CMSMapper';
import { Menu } from './Menu';

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factories need these objects.
 * Later cases change them in place, since the mocked modules keep referring to the same ones.
 */
const flags = vi.hoisted(() => ({ isBigScreen: true, isMobile: false, isWebOS: false }));
const deviceInfo = vi.hoisted(() => ({ deviceType: '' }));
vi.mock('../platform/flags', () => flags);
vi.mock('../platform/deviceInfo', () => ({ deviceInfo }));

/**
 * Any type but `iphone` counts as a big screen. All three flags are set each time, so that none is
 * left over from the case before.
 */
function runOn(deviceType: string, configuration = {}) {
  const isMobile = deviceType === 'iphone';
  Object.assign(flags, { isMobile, isBigScreen: !isMobile, isWebOS: deviceType === 'lgwebos' });
  deviceInfo.deviceType = deviceType;
  bindFakeMiddleware({ configuration });
  bindFakeAdapterContext();
}

/** Disabled items stand in brackets. */
const slugsOf = ({ items }: Menu) => items.map(({ slug, isDisabled }) => (isDisabled ? `(${slug})` : slug)).join(' ');

// The built-in data keeps `epg`, `watchlist` and its own `settings` from the phone, whose
// `settings` is therefore the appended one and follows `password-reset`. On webOS the menu's own
// entry keeps its place.
test.each([
  ['iphone', '(home) (live-tv) (vod) (pvr) (search) email-change password-reset settings login registration'],
  [
    'lgwebos',
    '(home) (live-tv) (epg) (vod) (pvr) (search) settings (watchlist) big-screen-notifications login registration quit',
  ],
])('before signing in, %s offers %s', (deviceType, slugs) => {
  runOn(deviceType, { notificationsTriggerStyling: true });
  expect(slugsOf(adjustMainMenu(CMSMapper.getMainMenu(), true))).toBe(slugs);
});

// `my-settings` contains the slug of the settings, so no second settings entry is added. The
// launcher keeps its notifications although `notificationsTriggerStyling` isn't set.
test.each([
  [false, 'my-settings profile'],
  [true, 'launcher-apps-games search-assistant big-screen-notifications my-settings profile'],
])('a television that is a launcher (%s) offers %s', (isLauncher, slugs) => {
  runOn('android-tv', { isLauncher });
  const names = ['reels', 'launcher-apps-games', 'search-assistant', 'big-screen-notifications', 'my-settings'];
  const items = names.map((slug) => new Menu({ title: slug, slug, screen: slug }));
  expect(slugsOf(adjustMainMenu(new Menu({ ...Menu.empty, items })))).toBe(slugs);
});

// What counts is the screen `quit`: the slug is `exit`, and still no other quit entry follows.
test('an operator’s own entry that quits needs no other', () => {
  runOn('lgwebos');
  const items = [new Menu({ title: 'Exit', slug: 'exit', screen: 'quit' })];
  expect(slugsOf(adjustMainMenu(new Menu({ ...Menu.empty, items })))).toBe('exit settings profile');
});

test('settings without a title have a stand-in, or nothing could be opened where no entry has one', () => {
  runOn('iphone');
  const items = ['home', 'settings'].map((slug) => new Menu({ title: '', slug, screen: slug }));
  // The untitled `settings` that was passed in drops out here, so only the appended one can meet
  // the expectation.
  const shown = adjustMainMenu(new Menu({ ...Menu.empty, items })).items.filter(({ title }) => title);
  expect(shown.map(({ screen }) => screen)).toContain('settings');
});

test('a television’s menu has words for a profile without a name, or its entry would be left out', () => {
  runOn('android-tv');
  // `runOn` binds a context too, so the one with this viewer has to be bound after it.
  bindFakeAdapterContext({ viewer: { profileName: '' } });
  expect(adjustMainMenu(Menu.empty).items.at(-1)).toMatchObject({ slug: 'profile', title: expect.stringMatching(/./) });
});

test.each([
  [false, 'a-page'],
  [true, 'adult a-page'],
])('a profile that sees adult content (%s) is offered %s', (showsAdultContent, slugs) => {
  runOn('iphone');
  bindFakeAdapterContext({ viewer: { showsAdultContent } });
  const items = ['adult', 'a-page'].map(
    (slug) => new Menu({ title: '', slug, screen: slug, isAdult: slug === 'adult' }),
  );
  expect(slugsOf(adjustMainMenu(new Menu({ ...Menu.empty, items })))).toContain(`${slugs} email-change`);
});
