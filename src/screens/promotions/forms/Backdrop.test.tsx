// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import { fireEvent, render } from '../../../testing/render';
import { Backdrop } from './Backdrop';

const look = { size: { width: 1120, height: 630 }, shade: false };

it('lets a picture fade in when it has loaded, also after an item without one', () => {
  const { container, rerender } = render(<Backdrop url="first.png" {...look} />);
  for (const url of ['', 'second.png']) rerender(<Backdrop url={url} {...look} />);
  const [picture, ...others] = container.querySelectorAll('img');
  expect(others).toEqual([]);
  expect(picture?.className).toBe('');
  if (picture) fireEvent.load(picture);
  expect(picture?.className).toBe('backdrop-loaded');
});

it('leaves nothing of a picture that has failed, in whose place a browser would draw a frame', () => {
  bindFakePlatform();
  const { container } = render(<Backdrop url="lost.png" {...look} />);
  const picture = container.querySelector('img');
  if (picture) fireEvent.error(picture);
  expect(picture?.isConnected).toBe(false);
});
