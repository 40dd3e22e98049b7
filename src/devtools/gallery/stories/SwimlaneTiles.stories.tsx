/*
 * Shows tiles of one item type side by side: one for each sample medium, one for each selection
 * overlay and a placeholder for loading. They share index and item type, and each stands in a box
 * measured for that type. The stories differ only in the item type.
 */
import type { ReactNode } from 'react';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { SwimlaneItemType } from '../../../screens/browse/data/Swimlane';
import { MediaTile } from '../../../screens/browse/tiles/MediaTile';
import { selectionOverlays } from '../../../screens/browse/tiles/selectionOverlays';
import { PlaceholderTile } from '../../../screens/browse/tiles/Tile';
import { getMediaTilePosterSize, getStripHeight } from '../../../screens/browse/tiles/tileDimensions';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { fakeCatalog, sampleMedia } from '../sampleMedia';

function SwimlaneTiles({ itemType }: { readonly itemType: SwimlaneItemType }) {
  // The fake catalog is set up before the samples are made, and both happen before any tile
  // renders.
  const media = useLazyValue(() => {
    fakeCatalog();
    return sampleMedia();
  });
  const place = { index: 0, itemType };
  const { width } = getMediaTilePosterSize(itemType);
  const height = getStripHeight(itemType);
  // The relative position makes the box the reference for absolutely positioned content. Names
  // serve as keys and need to be unique only within their own list.
  const renderSpecimen = (name: string, tile: ReactNode) => (
    <Specimen key={name} label={name}>
      <div style={{ position: 'relative', width, height }}>{tile}</div>
    </Specimen>
  );
  // Overlays are all shown on the same film, so only the overlay differs between those tiles.
  return (
    <div style={useBrowseTheme()}>
      <Specimens>
        {Object.entries(media).map(([name, item]) => renderSpecimen(name, <MediaTile {...place} media={item} />))}
        {Object.entries(selectionOverlays).map(([name, overlay]) =>
          renderSpecimen(name, <MediaTile {...place} media={media.film} overlay={overlay} />),
        )}
        {renderSpecimen('loading', <PlaceholderTile {...place} />)}
      </Specimens>
    </div>
  );
}

export default defineStories({
  component: SwimlaneTiles,
  args: { itemType: SwimlaneItemType.Default },
  stories: {
    Default: {},
    Vertical: { itemType: SwimlaneItemType.Vertical },
    Tall: { itemType: SwimlaneItemType.Tall },
  },
});
