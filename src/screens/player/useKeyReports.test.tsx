// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { boProxy } from '../../backoffice/core/boProxy';
import type { RootReporter } from '../../backoffice/core/RootReporter';
import { renderHook } from '../../testing/render';
import { nativeActionEmitter } from '../../ui/kit/input/nativeActionEmitter';
import { KeyState, NativeActions } from '../../ui/kit/input/nativeActions';
import { modalStack } from '../../ui/kit/modal/portals/ModalStack';
import { useKeyReports } from './useKeyReports';

// The hook listens to keys only on a TV.
vi.mock('../../platform/flags', async (original) => ({ ...(await original<object>()), isTV: true }));

it('reports each key once, and no digit of a PIN', () => {
  const reported: unknown[] = [];
  const reporter: Partial<RootReporter> = { notifyUIEvent: (_, ...payload) => void reported.push(...payload) };
  vi.spyOn(boProxy, 'reporter', 'get').mockReturnValue(reporter as RootReporter);
  renderHook(useKeyReports);
  // Runs `whileDown` between the two halves of a press, since the hook looks for a dialog at both
  // but reports at key-up.
  const press = (action: NativeActions, whileDown?: () => void) => {
    nativeActionEmitter.pushNativeAction(action, KeyState.KeyDown);
    whileDown?.();
    nativeActionEmitter.pushNativeAction(action, KeyState.KeyUp);
  };
  press(NativeActions.Up);
  const dialog = modalStack.allocate(0, true);
  press(NativeActions.Num1);
  // The dialog is gone before the key comes up, so at that point only what the hook noted at
  // key-down keeps the digit back.
  press(NativeActions.Num2, () => modalStack.release(dialog));
  // Must be reported again: the key-up of the last digit has cleared that note, so the silence
  // doesn't outlast the dialog.
  press(NativeActions.Down);
  expect(reported).toEqual([NativeActions.Up, NativeActions.Down]);
});
