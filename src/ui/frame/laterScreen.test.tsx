// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { render, screen, waitFor } from '../../testing/render';
import { laterScreen } from './laterScreen';

it('brings a screen that was opened without a network as soon as that is back', async () => {
  const { network } = bindFakePlatform();
  network.setState({ isConnected: false });
  let attempts = 0;
  const Screen = laterScreen(async () => {
    attempts += 1;
    if (!(await network.fetch()).isConnected) throw new TypeError('Failed to fetch');
    return () => <p>the screen</p>;
  });
  render(<Screen />);
  await waitFor(() => expect(attempts).toBe(1));
  expect(screen.getByTestId('spinner')).toBeTruthy();
  network.setState({ isConnected: true });
  expect(await screen.findByText('the screen')).toBeTruthy();
});
