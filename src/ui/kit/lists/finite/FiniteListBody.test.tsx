// @vitest-environment jsdom
import { expect, it, onTestFinished, vi } from 'vitest';
import { createAsyncIteratorFromArray } from '../../../../core/pages';
import { act, advance, render } from '../../../../testing/render';
import { focusManager } from '../../focus/FocusManager';
import { FocusLayerManager } from '../../focus/FocusParent';
import { Direction } from '../../input/nativeActions';
import { FiniteListBody } from './FiniteListBody';

it('renders only the two items that a key changes, and mounts further ones when the keys rest', async () => {
  vi.useFakeTimers();
  // Nothing is laid out in jsdom, where this would read 0, a length that the controller ignores.
  // With 200 two entries of 100 are in sight.
  const height = vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(200);
  onTestFinished(() => {
    height.mockRestore();
    vi.useRealTimers();
  });
  const items = [...'abcdefghijkl'].map((id) => ({ id }));
  const rendered: string[] = [];
  render(
    <FocusLayerManager>
      <FiniteListBody
        dataFetcherFactory={() => createAsyncIteratorFromArray(items)}
        getItemLayout={() => ({ width: 10, height: 100 })}
        renderItem={({ item }) => void rendered.push(item.id)}
      />
    </FocusLayerManager>,
  );
  await advance(1000);

  // Forgets the renders of mounting, so that only those caused by the key are counted: `a` loses
  // the focus and `b` gets it.
  rendered.length = 0;
  act(() => focusManager.move(Direction.Down, true));
  expect(rendered).toEqual(['a', 'b']);
  await advance(1000);
  // The eighth entry starts at 700, well below the 200 in sight.
  expect(rendered).toContain('h');
});
