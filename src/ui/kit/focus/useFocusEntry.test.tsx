// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { renderWithModals } from '../../../testing/modalStage';
import { advance, screen } from '../../../testing/render';
import { Modal } from '../modal/Modal';
import { useFocusEntry } from './useFocusEntry';

vi.mock('../../../platform/flags', async (original) => ({ ...(await original<object>()), isBigScreen: false }));

beforeEach(() => void vi.useFakeTimers());

function Screen() {
  return <h1 {...useFocusEntry()}>screen</h1>;
}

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

it('what opens as a dialog closes gives the focus back in its place', async () => {
  const draw = (content?: ReactNode) => (
    <>
      <button type="button">opener</button>
      {content}
    </>
  );
  const { rerender } = renderWithModals(draw());
  screen.getByText('opener').focus();
  rerender(draw(<Modal visible />));
  rerender(draw());
  rerender(draw(<Screen />));
  await advance(10);
  expect(document.activeElement).toBe(screen.getByText('screen'));
  rerender(draw());
  await advance(10);
  expect(document.activeElement).toBe(screen.getByText('opener'));
});
