import { useCallback } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { CollectionListTile } from './CollectionTile';
import type { CollectionFormProps } from './collectionView';
import { TouchList } from './TouchList';

export function CollectionList<Item extends MediaObject>({
  items,
  showEpisodeTitle,
  width,
  height,
  ...props
}: CollectionFormProps<Item>) {
  const onPress = useFunction(props.onPress);
  const onSelect = useFunction(props.onSelect);
  const renderTile = useCallback(
    (item: Item) => (
      <CollectionListTile
        media={item}
        showEpisodeTitle={showEpisodeTitle}
        onPress={() => onPress(item)}
        onSelect={() => onSelect(item)}
      />
    ),
    [showEpisodeTitle, onPress, onSelect],
  );
  return (
    <TouchList
      width={width}
      height={height}
      items={items}
      renderTile={renderTile}
      onPress={onPress}
      onItemsNeeded={props.onItemsNeeded}
    />
  );
}
