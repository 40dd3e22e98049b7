// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';
import { renderWithModals } from '../../../testing/modalStage';
import { advance, screen } from '../../../testing/render';
import { Modal } from '../modal/Modal';

vi.mock('../../../platform/flags', async (original) => ({ ...(await original<object>()), isBigScreen: false }));

beforeEach(() => void vi.useFakeTimers());

it.each([
  { what: 'the button that has opened it', opener: 'button', returns: true },
  { what: 'the button that has opened the one before it', opener: 'button', returns: true, isFollowed: true },
  { what: 'no text field, whose keyboard would open', opener: 'input', returns: false },
])('by touch a dialog takes the focus, and gives it back to $what', async ({ opener: Opener, returns, isFollowed }) => {
  const draw = (...names: string[]) => (
    <>
      <Opener data-testid="opener" />
      {names.map((name) => (
        <Modal key={name} visible accessibilityLabel={name}>
          <button type="button">{name}</button>
        </Modal>
      ))}
    </>
  );
  const { rerender } = renderWithModals(draw());
  const opener = screen.getByTestId('opener');
  opener.focus();
  rerender(draw('first'));
  expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'first' }));
  if (isFollowed) {
    screen.getByText('first').focus();
    rerender(draw('second'));
    await advance(10);
    expect(document.activeElement).toBe(screen.getByRole('dialog', { name: 'second' }));
  }
  rerender(draw());
  await advance(10);
  expect(document.activeElement).toBe(returns ? opener : document.body);
});
