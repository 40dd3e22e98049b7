// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { Log } from '../../../core/log';
import { act, advance, fireEvent, render, screen } from '../../../testing/render';
import { Checkbox } from '../controls/Checkbox';
import { FocusLayerManager } from '../focus/FocusParent';
import { IconType } from '../icon/IconType';
import { BackButton } from './BackButton';
import { FormAsyncButton } from './FormButton';
import { ZorvanButton } from './ZorvanButton';
import { ZorvanButtonTheme } from './ZorvanButtonTheme';

test.each([
  [{}, 1],
  [{ loading: true }, 0],
  [{ disabled: true }, 0],
  [{ staticallyFocused: true }, 0],
  [{ focusable: false }, 0],
])('a button with %o is pressed %i times', (props, count) => {
  const onPress = vi.fn();
  render(<ZorvanButton text="Watch now" onPress={onPress} {...props} />);
  fireEvent.click(screen.getByTestId('button_watch_now'));
  expect(onPress).toHaveBeenCalledTimes(count);
});

test('a busy button can have the focus, or a popup could not give it back', async () => {
  render(
    <FocusLayerManager>
      <ZorvanButton text="First" />
      <ZorvanButton text="Busy" loading />
    </FocusLayerManager>,
  );
  const busy = screen.getByTestId('button_busy');
  await act(async () => busy.focus());
  expect(busy.dataset.focused).toBe('true');
});

test('an icon button shows its label only in the theme that the focus brings', async () => {
  vi.useFakeTimers();
  const look = { theme: ZorvanButtonTheme.Icon, themeFocused: ZorvanButtonTheme.Primary, icon: { type: IconType.Tv } };
  render(
    <FocusLayerManager>
      <ZorvanButton {...look} text="First" />
      <ZorvanButton {...look} text="Second" />
    </FocusLayerManager>,
  );
  for (const name of ['First', 'Second']) {
    fireEvent.focus(screen.getByLabelText(name));
    await advance();
    expect(document.body.textContent).toBe(name);
  }
});

test('a running action refuses a second press, and its failure frees the button', async () => {
  vi.useFakeTimers();
  const logged = vi.spyOn(Log, 'error').mockImplementation(() => {});
  const onPress = vi.fn(() => new Promise((_resolve, reject) => setTimeout(reject, 100)));
  render(<FormAsyncButton text="Pay" onPress={onPress} />);
  const pay = () => fireEvent.click(screen.getByTestId('button_pay'));
  pay();
  pay();
  await advance(100);
  pay();
  expect(onPress).toHaveBeenCalledTimes(2);
  expect(logged).toHaveBeenCalledOnce();
});

test.each([
  [true, 0],
  [undefined, 1],
])('a back button whose handler answers %s goes back %i times', (answer, count) => {
  const goBack = vi.fn();
  render(<BackButton navigation={{ goBack }} onPress={() => answer} />);
  fireEvent.click(screen.getByTestId('button_back'));
  expect(goBack).toHaveBeenCalledTimes(count);
});

test('a check box reports the last of the flips of one turn, and follows its owner', async () => {
  vi.useFakeTimers();
  const onPress = vi.fn();
  const { rerender } = render(<Checkbox selected onPress={onPress} />);
  const box = screen.getByRole('checkbox');
  fireEvent.click(box);
  fireEvent.click(box);
  await advance();
  expect(onPress.mock.calls).toEqual([[true]]);
  rerender(<Checkbox selected={false} onPress={onPress} />);
  expect(box.getAttribute('aria-checked')).toBe('false');
});
