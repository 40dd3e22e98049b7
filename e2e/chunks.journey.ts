import { expect, test } from './journey';
import { forgetLastAnswers } from './storage';

/** A kilobyte costs a television about a millisecond. Before raising this, see whether the new code can come later. */
const SCRIPT_BUDGET_KB = 830;
/** Each file costs it several more. The groups of vite.config.ts keep them few. */
const MOST_FILES = 12;

/** See vite.config.ts. Only texts and a few helpers do without it. */
const READ_ONCE = '//# allFunctionsCalledOnLoad\n';
const MOST_READ_TWICE_KB = 20;

/** Code is known by a text in it, because the names of files stay the same when it leaks into another chunk. */
const MARKS = {
  signIn: 'input_password',
  home: 'screen_home',
  bigScreenHome: 'banner-column',
  touchHome: 'swimlane-scroller',
  popups: 'PopupContent.grosso',
  playerScreen: 'screen_zapper',
  playerLibrary: 'shaka.Player',
};

test('a start with a stored sign-in needs only the code of its way home', { tag: '@phone' }, async ({
  viewer,
  page,
  operator,
}) => {
  await viewer.arriveAtHome();
  await forgetLastAnswers(page);
  await page.goto('about:blank');

  const scripts: string[] = [];
  await page.route('**/assets/*.js', async (route) => {
    const response = await route.fetch();
    const script = await response.text();
    // It may be fetched ahead, but the home screen must do without it.
    if (script.includes(MARKS.playerScreen)) return route.abort();
    scripts.push(script);
    return route.fulfill({ response });
  });
  // Longer than the pause after which the player library is loaded, which must not begin before there are rows.
  await operator.control.cause({ kind: 'slow', delayMs: 2500, service: 'cms', endpoint: 'getPage' });
  const askedForRows = page.waitForRequest(/catalogue-search/);
  await viewer.open();
  await askedForRows;
  const code = scripts.join('');
  const readTwice = scripts.filter((script) => !script.startsWith(READ_ONCE)).join('');
  const fileCount = scripts.length;
  await viewer.expectHome();
  await page.unrouteAll({ behavior: 'ignoreErrors' });

  const found = Object.entries(MARKS).filter(([, mark]) => code.includes(mark));
  expect(found.map(([name]) => name)).toEqual(['home', viewer.usesTouch ? 'touchHome' : 'bigScreenHome']);
  expect(Buffer.byteLength(code) / 1000).toBeLessThan(SCRIPT_BUDGET_KB);
  expect(Buffer.byteLength(readTwice) / 1000).toBeLessThan(MOST_READ_TWICE_KB);
  expect(fileCount).toBeLessThanOrEqual(MOST_FILES);
});
