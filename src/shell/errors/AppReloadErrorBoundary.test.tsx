// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { renderWithModals, speakEnglish } from '../../testing/modalStage';
import { fireEvent, screen } from '../../testing/render';
import { Popup } from '../../ui/kit/modal/Popup';
import { AppReloadErrorBoundary } from './AppReloadErrorBoundary';

function Broken(): never {
  throw new Error('broken');
}

it('keeps the screen when a popup above it fails to draw, unless it needs the answer', async () => {
  bindFakePlatform();
  await speakEnglish();
  // Where React tells developers of it.
  vi.spyOn(console, 'error').mockReturnValue();
  const draw = (popupProps: { readonly onClose?: () => void }) => (
    <AppReloadErrorBoundary>
      <p data-testid="screen">text</p>
      <Popup visible {...popupProps}>
        <Broken />
      </Popup>
    </AppReloadErrorBoundary>
  );
  const onClose = vi.fn();
  const { unmount } = renderWithModals(draw({ onClose }));
  expect(screen.getByTestId('popup_title').textContent).toBe('Something went wrong');
  fireEvent.click(screen.getByTestId('button_cancel'));
  expect(onClose).toHaveBeenCalledOnce();
  expect(screen.queryByTestId('modal')).toBeNull();
  expect(screen.queryByTestId('screen')).not.toBeNull();
  unmount();

  // This one waits for an answer that it can't get any more.
  renderWithModals(draw({}));
  const reload = screen.getByTestId('button_retry');
  await vi.waitFor(() => expect(reload.dataset.focused).toBe('true'), 10_000);
  expect(screen.queryByTestId('screen')).toBeNull();
});
