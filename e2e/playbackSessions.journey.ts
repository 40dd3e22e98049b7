import { expect, test } from './journey';

test.use({ backOffice: 'Vrx7' });

test('fast zapping leaves no session open, and tells why the operator ends or refuses one', async ({
  viewer,
  page,
  operator,
}) => {
  const countSessions = async () => (await operator.control.fetchSessions()).length;
  await viewer.arriveAtHome();
  await viewer.press(viewer.focused);
  await viewer.expectPlaying();
  for (let zaps = 0; zaps < 4; zaps++) await page.keyboard.press('ArrowUp');
  await viewer.expectPlaying();
  await expect.poll(countSessions).toBe(1);

  await operator.control.endSessions('EntitlementTimedOut');
  const screen = page.getByTestId('screen_zapper');
  await expect(screen).toContainText('Your subscription doesn’t include this');
  await viewer.press(screen.getByRole('button', { name: 'Next channel' }));
  await viewer.expectPlaying();

  await operator.control.moveViewers('abroad');
  await page.keyboard.press('ArrowUp');
  await expect(screen).toContainText('Not available here');
  await viewer.goBack();
  await viewer.expectHome();
  await expect.poll(countSessions).toBe(0);
});
