// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { expect, it } from 'vitest';
import { pressBack } from '../../../testing/modalStage';
import { render } from '../../../testing/render';
import { ScreenFocusContext } from '../../foundation/navigation/useIsScreenFocused';
import { useBackPressCapture } from './useBackPressCapture';

interface Props {
  readonly onBack: () => unknown;
  readonly active?: boolean;
  readonly children?: ReactNode;
}

/**
 * Draws no element of its own, so nesting decides only which contexts reach a part and in which
 * order React runs the effects.
 */
function Part({ onBack, active, children }: Props) {
  useBackPressCapture(onBack, active);
  return children;
}

it('asks the part that became active last, also after another screen has covered this one', () => {
  const asked: string[] = [];
  const take = (name: string) => () => asked.push(name);
  // The application's part stands outside the focus provider, so covering the screen silences the
  // two inner parts and leaves this one able to answer.
  const draw = (isFocused: boolean, isEditing: boolean) => (
    <Part onBack={take('application')}>
      <ScreenFocusContext value={isFocused}>
        <Part onBack={take('screen')}>
          <Part onBack={take('editor')} active={isEditing} />
        </Part>
      </ScreenFocusContext>
    </Part>
  );

  // The editor starts inactive and registers only at the first rerender, after both others, which
  // makes it the latest.
  const { rerender } = render(draw(true, false));
  for (const isFocused of [true, false, true]) {
    rerender(draw(isFocused, true));
    pressBack();
  }
  // `push` answers the new length, which is truthy, so one part takes each press. While covered,
  // the editor answers false but stays registered, and so comes first again at the third press.
  expect(asked).toEqual(['editor', 'application', 'editor']);
});
