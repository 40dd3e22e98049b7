/*
 * Walks through deleting items: open the menu, choose items, press Delete, then confirm or cancel.
 * Two states in Story drive this: the selection, whose absence means that selection mode is off,
 * and the flag that shows the popup. Confirming clears both, while cancelling the popup clears
 * only the flag.
 */
import { useState } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { DeleteConfirmationPopup } from '../../../ui/kit/selectors/selection/DeleteConfirmationPopup';
import { DeleteSelectionMenu } from '../../../ui/kit/selectors/selection/DeleteSelectionMenu';
import { DeleteSelectionMenuActionKey } from '../../../ui/kit/selectors/selection/DeleteSelectionMenuActionKey';
import { hasAll, hasNone, Selection } from '../../../ui/kit/selectors/selection/Selection';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';

const { OpenMenu, SelectAll, Delete, Cancel } = DeleteSelectionMenuActionKey;
const items = [{ id: 'News' }, { id: 'Film' }, { id: 'Match' }];

function Story({ failing, asksAtOnce }: { readonly failing: boolean; readonly asksAtOnce: boolean }) {
  // The prop sets only the starting point of both states: everything selected and the popup open.
  // Changing it after mounting has no effect.
  const [selection, setSelection] = useState(asksAtOnce ? new Selection().selectAll(true) : undefined);
  const [isAsking, setIsAsking] = useState(asksAtOnce);
  // Being async, this turns the throw into a rejected promise for the popup to handle, instead of
  // an exception at the call.
  const fetchSelected = async () => {
    if (failing) throw new Error('No connection');
    return selection?.filterDeselectedItems(items).map(({ id }) => id) ?? [];
  };

  // Handlers change a clone, because React can skip rendering when it is given the same state
  // object. Pressing an item toggles it; while selection mode is off, the optional chain yields
  // undefined and the state stays as it was.
  return (
    <View>
      <DeleteSelectionMenu
        actions={selection ? [SelectAll, Delete, Cancel] : [OpenMenu]}
        selectedActions={selection && hasAll(selection, items) ? [SelectAll] : []}
        disabledActions={selection && hasNone(selection, items) ? [Delete] : []}
        style={{ marginTop: dimensions.margins.large }}
        onOpenMenuPress={() => setSelection(new Selection())}
        onSelectAllPress={(wasSelected) => setSelection(selection?.clone().selectAll(!wasSelected))}
        onDeletePress={() => setIsAsking(true)}
        onCancelPress={() => setSelection(undefined)}
      />
      <Specimens>
        {items.map((item) => (
          <Specimen key={item.id} label="Item">
            <ZorvanButton
              text={item.id}
              isSelected={selection?.isSelected(item)}
              onPress={() => setSelection(selection?.clone().select(item, !selection.isSelected(item)))}
            />
          </Specimen>
        ))}
      </Specimens>
      {selection && (
        <DeleteConfirmationPopup
          visible={isAsking}
          selection={selection}
          getSelectedData={fetchSelected}
          text={(names) => ({ title: 'Delete these recordings?', info: names.join(', ') })}
          onConfirmation={(_, names) => {
            // The names may be missing, in which case undefined is passed instead of a count.
            action('onConfirmation')(names?.length);
            setIsAsking(false);
            // Without a selection the popup unmounts and the menu offers OpenMenu again.
            setSelection(undefined);
          }}
          onCancel={() => {
            // The selection is kept, so the user returns to the same chosen items.
            action('onCancel')();
            setIsAsking(false);
          }}
        />
      )}
    </View>
  );
}

export default defineStories({
  component: Story,
  args: { failing: false, asksAtOnce: false },
  stories: { Default: {}, Confirmation: { asksAtOnce: true }, Failing: { failing: true } },
});
