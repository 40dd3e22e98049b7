/*
 * Shows a single media tile for a made-up film, without a real catalogue. The metadata and the
 * title are built once when the module loads, and `Story` puts the fake catalogue in place before
 * the tile renders within a box of the tile's measures.
 */
import { TitleType } from '../../../model/media/mediaTypes';
import { BaseMetadata, Credits, Genre } from '../../../model/media/metadata';
import { TitleObject } from '../../../model/media/TitleObject';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { SwimlaneItemType } from '../../../screens/browse/data/Swimlane';
import { MediaTile } from '../../../screens/browse/tiles/MediaTile';
import { getMediaTilePosterSize, getStripHeight } from '../../../screens/browse/tiles/tileDimensions';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { defineStories } from '../defineStories';
import { Specimen, Specimens } from '../Specimen';
import { fakeCatalog } from '../sampleMedia';
import { longText, shortText } from '../sampleTexts';

/**
 * Assigning onto a real instance keeps the class's methods and the defaults of fields not named
 * here.
 */
const metadata = Object.assign(new BaseMetadata(), {
  genres: [new Genre('genre1-code', 'genre 1'), new Genre('genre2-code', 'genre 2')],
  duration: 5400,
  shortSynopsis: shortText,
  mediumSynopsis: longText,
  longSynopsis: `${longText} ${longText}`,
  actors: [new Credits('Ines', 'Aldane'), new Credits('Tomas', 'Brell')],
  directors: [new Credits('Mara', 'Quill')],
  imdbGenres: ['genre 1', 'genre 2'],
  productionYear: 2008,
  productionLocation: 'Port Ellery',
});

/**
 * The assigned `isBlocked` hides the class's method on this one object; other titles aren't
 * touched.
 */
const MockMovieTitle = Object.assign(new TitleObject('id', 'name', TitleType.VOD, metadata), {
  // Without a profile it would be locked.
  isBlocked: () => false,
});

const itemType = SwimlaneItemType.Default;
const { width } = getMediaTilePosterSize(itemType);

function Story() {
  // Called while the parent renders, so the fake is there before `MediaTile` first runs. An effect
  // would come too late for that.
  useLazyValue(fakeCatalog);
  // The width is the poster's but the height is the whole strip's, both for the same `itemType` as
  // the tile. Change the type in its constant, so that box and tile stay in step.
  return (
    <div style={useBrowseTheme()}>
      <Specimens>
        <Specimen label="MediaTile">
          <div style={{ position: 'relative', width, height: getStripHeight(itemType) }}>
            <MediaTile index={0} itemType={itemType} media={MockMovieTitle} />
          </div>
        </Specimen>
      </Specimens>
    </div>
  );
}

export default defineStories({ component: Story, args: {}, stories: { default: {} } });
