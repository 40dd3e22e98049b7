// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { EventEmitter } from '../../../core/EventEmitter';
import { bindFakePlatform } from '../../../platform/fake/fakePlatform';
import type { ScreenOrientation } from '../../../platform/screenOrientation';
import { renderWithModals } from '../../../testing/modalStage';
import { act } from '../../../testing/render';
import { Modal } from '../../../ui/kit/modal/Modal';
import { useSupportedOrientation } from './useSupportedOrientation';

interface Props {
  readonly isFloating: boolean;
  readonly tell: (wish: string) => void;
}

function Picture({ isFloating, tell }: Props) {
  tell(useSupportedOrientation(true, isFloating).supportedOrientation);
  return null;
}

it.each([
  { what: 'a floating picture stays small under an open menu', isFloating: true, hasMenu: true, wish: 'portrait' },
  { what: 'a floating picture follows the device', isFloating: true, hasMenu: false, wish: 'all' },
  { what: 'the picture of its own screen follows it under a menu too', isFloating: false, hasMenu: true, wish: 'all' },
])('$what', async ({ isFloating, hasMenu, wish }) => {
  const turns = new EventEmitter<{ turn: [orientation: string | undefined] }>();
  const orientation: Partial<ScreenOrientation> = {
    onDeviceOrientationChange: (listener) => turns.on('turn', listener),
  };
  bindFakePlatform({ orientation: orientation as ScreenOrientation });
  const told = vi.fn<(wish: string) => void>();
  renderWithModals(
    <>
      <Picture isFloating={isFloating} tell={told} />
      <Modal visible={hasMenu}>Menu</Modal>
    </>,
  );
  await act(async () => turns.notify('turn', undefined));
  expect(told).toHaveBeenLastCalledWith(wish);
});
