import { useCallback } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { Grid } from '../../../ui/kit/rows/Grid';
import { SwimlaneItemType } from '../data/Swimlane';
import { PlaceholderTile } from '../tiles/Tile';
import {
  getMediaTilePosterSize,
  getSwimlaneHeight,
  swimlaneHeaderHeight,
  tileDimensions,
} from '../tiles/tileDimensions';
import { CollectionGridTile } from './CollectionTile';
import type { CollectionFormProps } from './collectionView';

const itemType = SwimlaneItemType.Default;
const frameSize = getMediaTilePosterSize(itemType);
const itemSize = { width: frameSize.width, height: getSwimlaneHeight(itemType) - swimlaneHeaderHeight };

const renderPlaceholder = (index: number) => <PlaceholderTile key={index} index={index} itemType={itemType} />;
const isSameItem = (item: MediaObject, other: MediaObject) => item.equals(other);

/** On big screens. OK opens an item, or selects it while several are chosen. */
export function CollectionGrid<Item extends MediaObject>({
  selection,
  showEpisodeTitle,
  onSelect,
  onPress,
  ...props
}: CollectionFormProps<Item>) {
  const renderItem = useCallback(
    (media: Item, index: number) => (
      <CollectionGridTile key={index} media={media} index={index} showEpisodeTitle={showEpisodeTitle} />
    ),
    [showEpisodeTitle],
  );
  return (
    <Grid
      {...props}
      itemSize={itemSize}
      frameSize={frameSize}
      minimumSpacing={tileDimensions.gap}
      rowSpacing={0}
      renderItem={renderItem}
      renderPlaceholder={renderPlaceholder}
      isSameItem={isSameItem}
      onPress={useFunction((item: Item) => (selection ? onSelect : onPress)(item))}
    />
  );
}
