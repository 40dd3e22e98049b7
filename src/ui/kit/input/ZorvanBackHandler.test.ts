/*
 * Checks in which order Back listeners are asked and what happens when none takes the press. The
 * handler runs against a fake middleware, and listeners and platform alike write their names into
 * one list, so a single comparison shows both the order and where the asking stopped.
 */
import { expect, test, vi } from 'vitest';
import { captureLog } from '../../../testing/captureLog';
import { bindFakeMiddleware } from '../../../testing/fakeMiddleware';
import { BackLayer } from './BackLayer';
import { KeyState, NativeActions } from './nativeActions';
import { BackHandler } from './ZorvanBackHandler';

function createHandler({ isLauncher = false } = {}) {
  const asked: string[] = [];
  // Rejects after noting the call, so that the handling of a failed platform call can be seen in
  // the log.
  const platformBack = async () => {
    asked.push('platform');
    throw new Error('refused');
  };
  bindFakeMiddleware({ configuration: { isLauncher }, system: { platformBack } });
  const handler = new BackHandler();
  return {
    readLog: captureLog(),
    add: (listener: () => boolean, layer?: BackLayer) =>
      handler.addEventListener('hardwareBackPress', listener, layer === undefined ? undefined : { layer }),
    // `push` returns the new length, which is above 0, so the answer is that of `takes`.
    listener: (name: string, takes: boolean) => () => asked.push(name) > 0 && takes,
    /** Answers who was asked. */
    back(keyState?: KeyState) {
      handler.onBackAction({ action: NativeActions.Back, keyState, isRepeat: false });
      // Empties the list too, so each Back is judged by itself.
      return asked.splice(0);
    },
  };
}

test('a released Back goes from the newest listener to the oldest, and stops at the one that takes it', async () => {
  const { add, listener, back, readLog } = createHandler();
  const screen = listener('screen', true);
  add(listener('root', false));
  const subscription = add(screen);
  add(listener('overlay', false));
  // Adding the same function again neither moves it nor makes a second entry: the overlay is still
  // asked before it, and one removal is enough to be rid of it.
  add(screen);

  expect(back(KeyState.KeyDown)).toEqual([]);
  expect(back(KeyState.KeyUp)).toEqual(['overlay', 'screen']);
  subscription.remove();
  // A Back without a key state counts as a release.
  expect(back()).toEqual(['overlay', 'root', 'platform']);
  // The refusal arrives as a rejected promise, after `back` has returned.
  await vi.waitFor(() => expect(readLog()).toContain('Error while executing platformBack()'));
});

test('what lies on top is asked first, however late the rest has come', () => {
  const { add, listener, back } = createHandler();
  const { Base, Tabs, Stack, Frame, Screen, Cover } = BackLayer;
  // The layers are added out of order, so that neither the order of adding nor its reverse could
  // give the expected result.
  for (const layer of [Cover, Screen, Stack, Frame, Base, Tabs]) add(listener(BackLayer[layer], false), layer);
  expect(back()).toEqual(['Cover', 'Screen', 'Frame', 'Stack', 'Tabs', 'Base', 'platform']);
});

test('a listener that an earlier one has removed is not asked', () => {
  const { add, listener, back } = createHandler();
  const { remove } = add(listener('removed', true));
  // Added later, this one is asked first and removes the other during the same Back. Had the other
  // still been asked, it would have taken the press and the platform would not be reached.
  add(() => {
    remove();
    return false;
  });
  expect(back()).toEqual(['platform']);
});

test('a launcher stays when nobody takes the Back', () => {
  const { back, readLog } = createHandler({ isLauncher: true });
  // The empty list shows that the platform was not asked either.
  expect(back()).toEqual([]);
  expect(readLog()).toContain('On the launcher, the app will not close.');
});
