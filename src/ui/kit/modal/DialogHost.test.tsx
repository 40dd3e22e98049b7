// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { act, render, screen } from '../../../testing/render';
import { DialogHost, showDialog } from './DialogHost';

const listShown = () => screen.queryAllByRole('dialog').map(({ textContent }) => textContent);

function show(name: string, stays?: boolean): () => void {
  let close = () => {};
  act(() => {
    close = showDialog(<div role="dialog">{name}</div>, stays);
  });
  return () => act(close);
}

it('replaces a question by the next, but lets one that stays be answered first', () => {
  render(<DialogHost />);
  show('recording');
  const endPayment = show('payment', true);
  expect(listShown()).toEqual(['payment']);
  show('bookmark');
  const endPin = show('PIN');
  expect(listShown()).toEqual(['payment']);
  endPayment();
  expect(listShown()).toEqual(['PIN']);
  endPin();
  expect(listShown()).toEqual([]);
});
