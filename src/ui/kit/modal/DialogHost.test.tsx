// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { act, fireEvent, render, screen } from '../../../testing/render';
import { askInDialog } from './askInDialog';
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

it('opens one dialog for two quick presses, and tells both what was answered', async () => {
  render(<DialogHost />);
  const ask = () =>
    askInDialog<string>(
      (answer) => (
        <button type="button" onClick={() => answer('paid')}>
          Pay
        </button>
      ),
      { stays: true },
    );
  const answers = [ask(), ask()];
  fireEvent.click(await screen.findByText('Pay'));
  expect(await Promise.all(answers)).toEqual(['paid', 'paid']);
  expect(screen.queryByText('Pay')).toBeNull();

  const later = ask();
  fireEvent.click(await screen.findByText('Pay'));
  expect(await later).toBe('paid');
});
