import type { Page } from '@playwright/test';
import type { Operator } from '../operator/startOperator';
import { expect, test } from './journey';
import { awaitLastAnswers, forgetLastAnswers } from './storage';
import type { Viewer } from './viewer';

/** A kilobyte costs a television about a millisecond. Before raising this, see whether the new code can come later. */
const SCRIPT_BUDGET_KB = 845;
/** Each file costs it several more. The groups of scripts/chunks.ts keep them few. */
const MOST_FILES = 12;

/** What a start needs besides, where the account may watch only with a subscription. */
const SUBSCRIPTION_CHECK_KB = 20;

/** More than the JSON one needs, with what reads recordings. */
const XML_BACK_OFFICE_KB = 45;

/** With what reads recordings, what reports, and the rows of its page that others rarely begin with. */
const PELLAGON_KB = 70;

/** In the address, or in the document that asks the XML back office. */
const ROWS = /catalogue-search|resourceType="Category"|cmd=tv_get_events/;

/** See scripts/chunks.ts. Only texts and a few helpers do without it. */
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

/** With a stored sign-in, until the rows are asked for. */
async function fetchScriptsOfStart(viewer: Viewer, page: Page, operator: Operator): Promise<string[]> {
  await viewer.arriveAtHome();
  await awaitLastAnswers(page);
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
  const askedForRows = page.waitForRequest((request) => ROWS.test(`${request.url()} ${request.postData()}`));
  await viewer.open();
  await askedForRows;
  const found = [...scripts];
  await viewer.expectHome();
  await page.unrouteAll({ behavior: 'ignoreErrors' });
  return found;
}

const sizeKbOf = (scripts: readonly string[]) => Buffer.byteLength(scripts.join('')) / 1000;

test('a start with a stored sign-in needs only the code of its way home', { tag: '@phone' }, async ({
  viewer,
  page,
  operator,
}) => {
  const scripts = await fetchScriptsOfStart(viewer, page, operator);
  const code = scripts.join('');
  const found = Object.entries(MARKS).filter(([, mark]) => code.includes(mark));
  expect(found.map(([name]) => name)).toEqual(['home', viewer.usesTouch ? 'touchHome' : 'bigScreenHome']);
  expect(sizeKbOf(scripts)).toBeLessThan(SCRIPT_BUDGET_KB);
  expect(sizeKbOf(scripts.filter((script) => !script.startsWith(READ_ONCE)))).toBeLessThan(MOST_READ_TWICE_KB);
  expect(scripts.length).toBeLessThanOrEqual(MOST_FILES);
});

test.describe('of an operator who sells', () => {
  test.use({ paymentMethods: ['stripe'] });

  test('a start also needs what tells whether the account may watch, and no more of the shop', async ({
    viewer,
    page,
    operator,
  }) => {
    const scripts = await fetchScriptsOfStart(viewer, page, operator);
    expect(sizeKbOf(scripts)).toBeLessThan(SCRIPT_BUDGET_KB + SUBSCRIPTION_CHECK_KB);
  });
});

test.describe('of an operator with the XML back office', () => {
  test.use({ backOffice: 'Vrx7' });

  test('a start needs no more for it than what it asks on the way', async ({ viewer, page, operator }) => {
    const scripts = await fetchScriptsOfStart(viewer, page, operator);
    expect(sizeKbOf(scripts)).toBeLessThan(SCRIPT_BUDGET_KB + XML_BACK_OFFICE_KB);
  });
});

test.describe('of an operator with Pellagon', () => {
  test.use({ backOffice: 'Pellagon' });

  test('a start fetches the code of no other back office, nor that of later screens', async ({
    viewer,
    page,
    operator,
  }) => {
    const scripts = await fetchScriptsOfStart(viewer, page, operator);
    expect(sizeKbOf(scripts)).toBeLessThan(SCRIPT_BUDGET_KB + PELLAGON_KB);
  });
});
