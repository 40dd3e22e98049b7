import { expect, test } from './journey';

/** By its entry in the menu, what each screen shows. */
const SHOWN = {
  reels: 'reels',
  live_tv: 'screen_zapper',
  guide: 'screen_epg',
  today: 'screen_epg',
  films_and_series: 'screen_vod',
  films: 'tile_the_lindqvale_sisters',
  family: 'tile_holidays_in_san_orvo',
  home: 'screen_home',
  // By its matches, for it is a home screen too.
  sport: /^tile_.*_(cup|league)$/,
  search: 'screen_search',
  settings: 'screen_settings',
} as const;

type Entry = keyof typeof SHOWN;

/** The first of each opens by itself. */
const MENUS: Readonly<Record<string, readonly Entry[]>> = {
  'television-first': ['live_tv', 'guide', 'films_and_series', 'home', 'search', 'family', 'settings'],
  'without-home': ['films', 'family', 'guide', 'today', 'settings', 'live_tv'],
  'television-alone': ['live_tv', 'guide', 'settings'],
  'reels-first': ['reels', 'home', 'sport', 'settings'],
};

test('each entry of other operators’ menus opens its screen', { tag: '@phone' }, async ({ viewer, page, operator }) => {
  for (const [menu, entries] of Object.entries(MENUS)) {
    await test.step(menu, async () => {
      operator.deployOverride.UI = { MainMenuSlug: menu };
      await viewer.open();
      if (menu === 'television-first') await viewer.signIn();
      const [first, ...others] = entries.filter((entry) => viewer.usesTouch || entry !== 'reels');
      const expectOpen = async (entry: Entry) => {
        await expect(page.getByTestId(SHOWN[entry]).filter({ visible: true }).first()).toBeInViewport();
        // Back would otherwise lead from the menu to the first screen.
        if (!viewer.usesTouch) await expect(page.getByTestId(/^screen_/).locator(viewer.focused)).toBeVisible();
      };
      if (first) await expectOpen(first);
      // They cover the menu, and their arrow leads to the home screen.
      if (first === 'reels') await page.getByRole('button', { name: 'Back' }).tap();
      for (const entry of others) {
        await viewer.chooseInMenu(entry, entry === 'live_tv' ? 'ArrowLeft' : 'ArrowRight');
        await expectOpen(entry);
        // From the menu's reach: above the home screen, whose header has the next one, or in the rows of a guide.
        const isAway = viewer.usesTouch
          ? (await page.getByTestId('button_back').filter({ visible: true }).count()) > 0
          : SHOWN[entry] === 'screen_epg';
        if (isAway) await viewer.goBack();
      }
    });
  }
});
