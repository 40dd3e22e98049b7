import { expect, test } from 'vitest';
import { NativeActionEmitter } from './nativeActionEmitter';
import { Direction, KeyState, NativeActionCaptureEvent, NativeActionEvent, NativeActions } from './nativeActions';

function listenToAll() {
  const emitter = new NativeActionEmitter();
  const heard: string[] = [];
  emitter.on('unconsumed', () => heard.push('engine'));
  emitter.onArrow((direction) => heard.push('arrow') && direction === Direction.Left);
  emitter.on(NativeActions.Up, () => heard.push('own'));
  emitter.on(NativeActionEvent, () => heard.push('all'));
  emitter.on(NativeActionCaptureEvent, () => heard.push('capture'));
  return { emitter, heard };
}

test.each([
  { action: NativeActions.Up, order: ['capture', 'all', 'own', 'arrow', 'engine'] },
  { action: NativeActions.Left, order: ['capture', 'all', 'arrow'] },
  { action: NativeActions.Num0, order: ['capture', 'all', 'engine'] },
])('$action is heard in the order $order', ({ action, order }) => {
  const { emitter, heard } = listenToAll();
  emitter.pushNativeAction(action, KeyState.KeyDown);
  expect(heard).toEqual(order);
});

test('what comes while the actions are blocked is lost', () => {
  const { emitter, heard } = listenToAll();
  emitter.setNativeActionsBlocked(true);
  emitter.pushNativeAction(NativeActions.Up, KeyState.KeyDown);
  emitter.setNativeActionsBlocked(false);
  expect(heard).toEqual([]);
});
