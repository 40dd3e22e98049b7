// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { act, render } from '../../testing/render';
import { zorvanExtra } from './zorvanExtra';

it('leaves out an extra that cannot be loaded, and keeps the screen around it', async () => {
  const Extra = zorvanExtra(() => Promise.reject(new Error('No such file')));
  const { container } = render(
    <p>
      Rows
      <Extra />
    </p>,
  );
  await act(async () => undefined);
  expect(container.textContent).toBe('Rows');
});
