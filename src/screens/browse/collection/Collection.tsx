import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen } from '../../../platform/flags';
import { CollectionGrid } from './CollectionGrid';
import { CollectionList } from './CollectionList';
import { SelectionContext } from './CollectionTile';
import type { CollectionProps } from './collectionView';
import { ListRoom } from './ListRoom';

const Form = isBigScreen ? CollectionGrid : CollectionList;

/** Fills the room that is left on its screen. */
export function Collection<Item extends MediaObject>(props: CollectionProps<Item>) {
  return (
    <SelectionContext value={props.selection}>
      <ListRoom
        emptyMessage={props.emptyMessage}
        isWaiting={props.items.length === 0}
        renderList={(size) => <Form {...props} {...size} />}
      />
    </SelectionContext>
  );
}
