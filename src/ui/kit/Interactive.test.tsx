// @vitest-environment jsdom
import { useContext } from 'react';
import { beforeAll, expect, it, onTestFinished, vi } from 'vitest';
import { bindFakePlatform } from '../../platform/fake/fakePlatform';
import { act, render, screen } from '../../testing/render';
import { FocusLayerManager, FocusParent, FocusParentContext } from './focus/FocusParent';
import type { FocusParentNode } from './focus/focusNodes';
import { watchLayout } from './focus/platformFocus';
import { If } from './If';
import { Interactive } from './Interactive';

/**
 * Lets pending effects run, then reads the focus off the page. Two marked elements would give both
 * ids with a comma between them and none an empty string, so comparing with one id also proves
 * that just one element has the focus.
 */
async function fetchFocused(): Promise<string> {
  await act(async () => {});
  return [...document.querySelectorAll<HTMLElement>('[data-focused]')].map(({ dataset }) => dataset.testid).join();
}

function Carried({ isMoved }: { readonly isMoved: boolean }) {
  const parent = useContext(FocusParentContext);
  // A different node under the same parent, so the context changes while the `Interactive` below
  // it stays mounted.
  const other: FocusParentNode = { parent, getProps: () => ({}) };
  return (
    <FocusParentContext value={isMoved ? other : parent}>
      <Interactive testID="carried" focusPriority={1} />
    </FocusParentContext>
  );
}

beforeAll(() => void bindFakePlatform());

it('has no focus while it is hidden, and keeps its priority among those beside the hiding place', async () => {
  const draw = (isShown: boolean) => (
    <FocusLayerManager>
      <Interactive testID="plain" focusPriority={1} />
      <If hide condition={isShown}>
        <Interactive testID="hideable" focusPriority={2} />
      </If>
    </FocusLayerManager>
  );
  const { rerender } = render(draw(true));
  // Priority 2 beats 1 even through the `If` around it; once that is hidden, only 'plain' is left
  // to take the focus.
  expect(await fetchFocused()).toBe('hideable');
  rerender(draw(false));
  expect(await fetchFocused()).toBe('plain');
});

it('keeps the focus when it is given to another parent', async () => {
  // The group's 0.5 loses to the 1 of 'carried'. It offers another place for the focus to go,
  // should the move let go of it.
  const draw = (isMoved: boolean) => (
    <FocusLayerManager>
      <FocusParent focusPriority={0.5}>
        <Interactive testID="beside" />
      </FocusParent>
      <Carried isMoved={isMoved} />
    </FocusLayerManager>
  );
  const { rerender } = render(draw(false));
  expect(await fetchFocused()).toBe('carried');
  rerender(draw(true));
  expect(await fetchFocused()).toBe('carried');
});

it('is measured anew after a change of style around it, but not for showing the focus', async () => {
  const draw = (height: number) => (
    <FocusLayerManager>
      <div style={{ height }} />
      <Interactive testID="first" styleFocused={{ opacity: 0.5 }} />
      <Interactive testID="second" styleFocused={{ opacity: 0.5 }} />
    </FocusLayerManager>
  );
  const { rerender } = render(draw(10));
  // Lets the first drawing settle before the watcher starts, so that it counts only what comes
  // later.
  await fetchFocused();
  const onChange = vi.fn();
  // Ends the watching when the test finishes, also when an expectation fails.
  onTestFinished(watchLayout(onChange));
  act(() => screen.getByTestId('second').focus());
  // Moving the focus changes the opacity of both elements, and that must not count as a change of
  // layout.
  expect([await fetchFocused(), onChange.mock.calls.length]).toEqual(['second', 0]);
  rerender(draw(200));
  await fetchFocused();
  expect(onChange).toHaveBeenCalled();
});
