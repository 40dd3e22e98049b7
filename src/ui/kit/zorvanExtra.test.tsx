// @vitest-environment jsdom
import { createElement } from 'react';
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { act, render } from '../../testing/render';
import { zorvanExtra } from './zorvanExtra';
import { zorvanLazy } from './zorvanLazy';

/**
 * Doubles as the loaded chunk and as a fallback; it draws its `text`, so an expectation can tell
 * whether the properties were passed on.
 */
const Plain = ({ text }: { readonly text: string }) => <button type="button">{text}</button>;

it('leaves out an extra that cannot be loaded, and keeps the screen around it', async () => {
  const Extra = zorvanExtra(() => Promise.reject(new Error('No such file')));
  const { container } = render(
    <p>
      Rows
      <Extra />
    </p>,
  );
  // The rejection arrives after the first render: only then does the effect store the error, and
  // the next render throws it into the boundary inside `Extra`.
  await act(async () => undefined);
  expect(container.textContent).toBe('Rows');
});

it('keeps the component that stands in for one that cannot be loaded', async () => {
  // `Plain` is a function, so `Lazy` returns it before it looks at the stored error, and nothing
  // is thrown.
  const Button = zorvanLazy(() => Promise.reject(new Error('No such file')), Plain);
  const { container } = render(<Button text="Try again" />);
  await act(async () => undefined);
  expect(container.textContent).toBe('Try again');
});

it('brings what was asked for without a network as soon as that is back', async () => {
  const { network } = bindFakePlatform();
  network.setState({ isConnected: false });
  const Button = zorvanLazy(async () => {
    if (!(await network.fetch()).isConnected) throw new TypeError('Failed to fetch');
    return Plain;
  }, 'Wait');
  const { container } = render(<Button text="Here" />);
  await act(async () => undefined);
  // A string fallback doesn't hide a stored error, so seeing `Wait` also proves that the load is
  // still pending, not rejected.
  expect(container.textContent).toBe('Wait');
  await act(async () => network.setState({ isConnected: true }));
  expect(container.textContent).toBe('Here');
});

it('asks for nothing before the network is back, since a browser remembers what it could not get', async () => {
  const { network, lifecycle } = bindFakePlatform();
  network.setState({ isConnected: false });
  // `restoreMocks` in the Vitest configuration undoes both spies before they can reach another
  // test.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  vi.spyOn(lifecycle, 'awaitServer').mockRejectedValue(new Error('no answer'));
  const load = vi.fn(async () => Plain);
  const { container } = render(createElement(zorvanLazy(load, 'Wait'), { text: 'Here' }));
  await act(async () => undefined);
  // The effect has already run `fetchChunk` by now, so it is `loadWithNetwork` that holds `load`
  // back.
  expect(load).not.toHaveBeenCalled();
  await act(async () => network.setState({ isConnected: true }));
  expect(container.textContent).toBe('Here');
});
