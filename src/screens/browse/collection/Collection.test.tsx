// @vitest-environment jsdom
import type { ReactNode } from 'react';
import { createRef } from 'react';
import { expect, it, vi } from 'vitest';
import { act, render, screen, waitFor } from '../../../testing/render';
import { FocusLayerPriority } from '../../../ui/kit/focus/FocusLayerPriority';
import { FocusLayer, FocusLayerManager } from '../../../ui/kit/focus/FocusParent';
import type { InteractiveHandle } from '../../../ui/kit/Interactive';
import { Interactive } from '../../../ui/kit/Interactive';
import { Collection } from './Collection';
import type { CollectionFormProps } from './collectionView';

let list: CollectionFormProps;

vi.mock('./ListRoom', () => ({
  ListRoom: ({ renderList }: { renderList: (size: object) => ReactNode }) => renderList({}),
}));
vi.mock('./CollectionGrid', () => ({
  CollectionGrid(props: CollectionFormProps) {
    list = props;
    return null;
  },
}));

it('has the focus before its list can take it, and leaves it where the viewer leads it meanwhile', async () => {
  const picker = createRef<InteractiveHandle>();
  render(
    <FocusLayerManager>
      <Interactive ref={picker} testID="picker" />
      <Collection items={[]} contentLocation="" focusOnAppear onPress={() => {}} />
    </FocusLayerManager>,
  );
  await act(async () => {});
  expect(screen.getByTestId('picker').dataset.focused).toBeUndefined();
  expect(list.focusOnAppear).toBe(true);
  act(() => void picker.current?.forceFocus());
  await waitFor(() => expect(screen.getByTestId('picker').dataset.focused).toBe('true'));
  expect(list.focusOnAppear).toBe(false);
});

it('takes the focus when the popup closes under which it has appeared', async () => {
  const show = (isPopupOpen: boolean) => (
    <FocusLayerManager>
      {isPopupOpen && (
        <FocusLayer priority={FocusLayerPriority.ModalRegular}>
          <Interactive testID="popup" />
        </FocusLayer>
      )}
      <Collection items={[]} contentLocation="" focusOnAppear onPress={() => {}} />
    </FocusLayerManager>
  );
  const { rerender } = render(show(true));
  await waitFor(() => expect(screen.getByTestId('popup').dataset.focused).toBe('true'));
  expect(list.focusOnAppear).toBe(false);
  rerender(show(false));
  await waitFor(() => expect(list.focusOnAppear).toBe(true));
});
