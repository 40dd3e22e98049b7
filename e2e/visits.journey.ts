import { DEMO_ACCOUNTS } from '../operator/accounts';
import { expect, test } from './journey';

test.use({ collectsReports: true });

test('the operator hears of a visit and what the viewer thinks, and two vendors where one went', {
  tag: '@only-phone',
}, async ({ viewer, page, operator }) => {
  const { control } = operator;
  operator.deployOverride.UI = { PagoraCustomerFeedbackSlug: 'feedback-reasons' };
  operator.deployOverride.GoogleTagManager = { TagId: 'GTM-1' };
  operator.deployOverride.Youbora = { EnabledYoubora: true, AccountCode: 'corandel' };
  // The operator stands in for both. Only the first request to each goes to an address of its own.
  const standIns = {
    'https://www.googletagmanager.com/gtm.js?id=GTM-1': '/tags/gtm.js',
    'http://a-fds.youborafds01.com/data?**': '/youbora/data',
  };
  for (const [address, path] of Object.entries(standIns)) {
    await page.route(address, async (route) => {
      // The last page may still ask when the operator has closed.
      const response = await route.fetch({ url: operator.url + path }).catch(() => undefined);
      await (response ? route.fulfill({ response }) : route.abort());
    });
  }
  const forbidden = { 'gtm.blocklist': ['customScripts'] };
  await page.addInitScript((first) => Object.assign(window, { dataLayer: [first] }), forbidden);
  await viewer.arriveAtHome(DEMO_ACCOUNTS.demo);
  await viewer.chooseInMenu('settings');
  await viewer.press(page.getByTestId('list_item_my_account'));
  await viewer.press(page.getByTestId('list_item_feedback'));
  await viewer.press(page.getByText('Choose', { exact: true }));
  await viewer.press(page.getByText('I have an idea'));
  await page.getByTestId('input_details').fill('עוד סרטים, בבקשה');

  const send = page.getByText('Send', { exact: true });
  await control.cause({ kind: 'status', status: 503, service: 'analytics' });
  await viewer.press(send);
  await expect(page.getByText('Nothing was sent')).toBeVisible();
  await viewer.press(page.getByText('OK', { exact: true }));
  await control.clearTroubles();
  await viewer.press(send);
  await expect(page.getByText('We have received your feedback.')).toBeVisible();
  await viewer.press(page.getByText('OK', { exact: true }));
  await expect(page.getByTestId('list_item_feedback')).toBeVisible();

  const { packages, tags, youbora } = await control.fetchReports();
  expect(packages.flatMap(({ content }) => content.feedback ?? [])).toMatchObject([
    { feedbackKey: 'idea', feedbackFreeText: 'עוד סרטים, בבקשה' },
  ]);
  expect(packages.flatMap(({ content }) => content.appEvents ?? [])).toMatchObject([
    { appEventType: '001', data: { username: 'demo', uiLanguage: 'en' } },
  ]);
  const firstTag = await page.evaluate(() => (window as Window & { dataLayer?: unknown[] }).dataLayer?.[0]);
  expect(firstTag, 'what the page forbids comes first').toEqual(forbidden);
  expect(tags).toContainEqual({ event: 'navigation', route: 'settings-feedback' });
  expect(youbora).toContainEqual({
    service: 'infinity/session/nav',
    parameters: expect.objectContaining({ route: 'settings-feedback', system: 'corandel' }),
  });
});
