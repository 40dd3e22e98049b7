// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { render } from '../../testing/render';
import { useOnStackBlurred } from '../../ui/foundation/navigation/useIsStackFocused';
import { FocusLayerManager } from '../../ui/kit/focus/FocusParent';
import { BackLayer } from '../../ui/kit/input/BackLayer';
import { Scene } from './Scene';

// Two nested scenes play a tab and a screen in its stack. The inner one passes on as stack focus
// what the outer one gives as screen focus, so only the outer flag can blur the stack.
it('tells a screen that the viewer has gone to another tab, and not that another screen covers it', () => {
  const onStackBlurred = vi.fn();
  const draw = (isTabFocused: boolean, isScreenFocused: boolean) => (
    <FocusLayerManager>
      <Scene isFocused={isTabFocused} layer={BackLayer.Tabs} onBack={() => false}>
        <Scene isFocused={isScreenFocused} layer={BackLayer.Stack} onBack={() => false}>
          <Screen onStackBlurred={onStackBlurred} />
        </Scene>
      </Scene>
    </FocusLayerManager>
  );
  const { rerender } = render(draw(true, true));
  // Only the inner flag changes, as when another screen opens above.
  rerender(draw(true, false));
  expect(onStackBlurred).not.toHaveBeenCalled();
  // Now the outer flag falls as well, which has to be reported exactly once.
  rerender(draw(false, false));
  expect(onStackBlurred).toHaveBeenCalledOnce();
});

function Screen({ onStackBlurred }: { readonly onStackBlurred: () => void }) {
  useOnStackBlurred(onStackBlurred);
  return null;
}
