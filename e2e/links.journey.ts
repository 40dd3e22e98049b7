import { expect, test } from './journey';

test('a link opens its screen once, before the start as well as later, and a hostile one nothing', {
  tag: '@phone',
}, async ({ viewer, page }) => {
  await viewer.open({ hash: '#asset?id=film-1' });
  await viewer.expectSignInForm();
  await page.reload();
  await viewer.signIn();
  await expect(page.getByTestId('screen_media_details').getByTestId('button_watch')).toBeVisible();
  expect(page.url()).not.toContain('#');

  await viewer.goBack();
  await viewer.expectHome();
  const openLink = (link: string) => page.evaluate((hash) => location.assign(hash), `#${link}`);
  await openLink('email-change?token=secret');
  await expect(page.getByText('This link doesn’t work')).toBeVisible();
  expect(page.url()).not.toContain('#');
  await viewer.press(page.getByTestId('button_stage_result'));
  await viewer.expectHome();

  await openLink('javascript:alert(1)?__proto__=%E0%A4%A');
  await page.reload();
  await viewer.expectHome();
});
