import type { ReactNode } from 'react';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { SwimlaneItemType } from '../../../screens/browse/data/Swimlane';
import { MediaTile } from '../../../screens/browse/tiles/MediaTile';
import { PlaceholderTile } from '../../../screens/browse/tiles/Tile';
import { getMediaTilePosterSize, getSwimlaneHeight } from '../../../screens/browse/tiles/tileDimensions';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { SAMPLE_FILM_SECONDS, sampleFilm } from '../sampleFilm';

const FILMS = {
  'without a picture': sampleFilm('Long Night'),
  begun: sampleFilm('The Harbour at the Far End of the Northern Sea', { bookmark: SAMPLE_FILM_SECONDS / 3 }),
  locked: sampleFilm('After Dark', { isLocked: true }),
};

function SwimlaneTiles({ itemType }: { readonly itemType: SwimlaneItemType }) {
  const place = { index: 0, itemType };
  const { width } = getMediaTilePosterSize(itemType);
  const renderSpecimen = (name: string, tile: ReactNode) => (
    <Specimen key={name} label={name}>
      <div style={{ position: 'relative', width, height: getSwimlaneHeight(itemType) }}>{tile}</div>
    </Specimen>
  );
  return (
    <div style={useBrowseTheme()}>
      <Specimens>
        {Object.entries(FILMS).map(([name, media]) =>
          renderSpecimen(name, <MediaTile {...place} media={media} isOnNow={false} />),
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
