// @vitest-environment jsdom
import { expect, it, vi } from 'vitest';
import { act, fireEvent, render, screen } from '../../../../testing/render';
import { FocusLayerManager } from '../../focus/FocusParent';
import { Interactive } from '../../Interactive';
import { PagedListGrosso } from './PagedListGrosso';

/**
 * Hoisted because `vi.mock` runs before the imports. The mocked hook reads the flag at each
 * render, so the test can take the pointer away midway.
 */
const mouse = vi.hoisted(() => ({ isEnabled: true }));
vi.mock('../../input/mouse', async (original) => ({ ...(await original()), useIsMouseEnabled: () => mouse.isEnabled }));

it('keeps its place when the same items arrive again, and when the pointer goes and takes the focused arrow away', async () => {
  const onMove = vi.fn();
  const list = () => (
    <FocusLayerManager>
      <PagedListGrosso
        items={[...'abcdefg'].map((id) => ({ id }))}
        visibleItems={3}
        tileWidth={100}
        tileHeight={100}
        tileMargin={10}
        containerWidth={400}
        onFirstVisibleItemIndexChanged={onMove}
        renderItem={({ item: { id }, onFocus }) => <Interactive testID={id} onFocus={onFocus} />}
      />
    </FocusLayerManager>
  );
  const { rerender } = render(list());
  const arrow = screen.getByTestId('button_arrow_right');
  await act(async () => arrow.focus());
  // Seven tiles by threes leave 4 as the last place for the window, and four presses just reach
  // it.
  for (let press = 0; press < 4; press++) fireEvent.click(arrow);
  // The items are new objects with the same ids, which must not count as other items.
  rerender(list());
  expect(onMove).toHaveBeenLastCalledWith(4);

  mouse.isEnabled = false;
  await act(async () => rerender(list()));
  expect(screen.getByTestId('e').dataset.focused).toBe('true');
  // The focus on "e", at index 4, now needs a tile in sight before it, so the window goes back
  // from 4 to 3.
  expect(onMove).toHaveBeenLastCalledWith(3);
});
