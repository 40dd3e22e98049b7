// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { act, fireEvent, render, waitFor } from '../../../testing/render';
import { failedPictures } from '../../kit/images/FailedPictures';
import { OperatorPicture } from './OperatorPicture';

it('has something in its place until the picture can be had', async () => {
  const wait = vi.spyOn(failedPictures, 'await').mockReturnValue(() => {});
  const { container } = render(<OperatorPicture url="logo.png" style={{}} fallback="The brand" />);
  const getPicture = () => container.querySelector('img');
  expect(container.textContent).toBe('');
  fireEvent.error(getPicture() ?? container);
  expect(container.textContent).toBe('The brand');
  expect(getPicture()).toBeNull();

  await waitFor(() => expect(wait).toHaveBeenCalledWith('logo.png', expect.anything()));
  act(() => wait.mock.lastCall?.[1]());
  expect(getPicture()?.getAttribute('src')).toBe('logo.png');
});
