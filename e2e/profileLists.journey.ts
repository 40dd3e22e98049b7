import type { Page } from '@playwright/test';
import { RequestHeadersKeys } from '../src/backoffice/core/http/httpVocabulary';
import { Vrx8AssetType } from '../src/backoffice/json/protocol/vocabulary';
import { expect, test } from './journey';
import type { Viewer } from './viewer';

/** Fills the viewer's lists at the back office, as another device of theirs would. */
async function fillLists(page: Page, viewer: Viewer): Promise<void> {
  const [request] = await Promise.all([page.waitForRequest(/\/relations\//), viewer.arriveAtHome()]);
  const [, service, profileId] = /(.*)\/relations\/([^?]*)/.exec(request.url()) ?? [];
  const headers = { [RequestHeadersKeys.XSSession]: (await request.headerValue(RequestHeadersKeys.XSSession)) ?? '' };
  const put = (path: string, data: object) =>
    page.request.put(`${service}/${path}`, { headers, data, failOnStatusCode: true });
  await put(`relations/${profileId}/film-1`, { assetType: Vrx8AssetType.Movie });
  await put(`favourites/${profileId}/channel-2`, {});
  await put(`playback/progress/film-2?profileId=${profileId}`, { progress: 1200 });
}

test('a watch list that times out leaves the other lists and a channel alive', async ({ viewer, page, operator }) => {
  // It sits out every attempt of the request.
  test.slow();
  const row = (title: string) => page.getByTestId('screen_home').getByText(title, { exact: true });
  await fillLists(page, viewer);
  operator.deployOverride.BOIntegration = { HTTPRequestTimeout: 3000 };
  await operator.control.cause({ kind: 'hang', service: 'vieweractivity', endpoint: 'getWatchList' });
  const givenUp = page.waitForEvent('console', {
    predicate: (message) => message.text().includes('Refresh watchlist failed'),
    timeout: 40_000,
  });
  await page.reload();
  await viewer.expectHome();
  await expect(row('Continue watching')).toBeVisible();
  await givenUp;

  await viewer.press(viewer.focused);
  await viewer.expectPlaying();
  await viewer.goBack();
  await viewer.expectHome();
  // Past "Continue watching", "New films" and "Series".
  for (let step = 0; step < 3; step++) await viewer.moveFocus('ArrowDown');
  await expect(row('Favourite channels')).toBeInViewport();
  await expect(row('Watch list')).toHaveCount(0);
});

test('a watch list that comes late takes its place among the rows', async ({ viewer, page, operator }) => {
  await fillLists(page, viewer);
  await operator.control.cause({ kind: 'hang', service: 'vieweractivity', endpoint: 'getWatchList' });
  await page.reload();
  await viewer.expectHome();
  await viewer.moveFocus('ArrowDown');
  await expect(page.locator('[data-row*="Continue watching"] .progress-bar')).toBeVisible();
  const film = await viewer.moveFocus('ArrowDown');
  await operator.control.clearTroubles();
  await expect(page.getByRole('heading', { name: 'Watch list' })).toBeInViewport();
  expect(await viewer.getFocusedId()).toBe(film);
});
