import type { ReactNode } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { PictureType } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { getPosterUrl } from '../../browse/tiles/pictures';
import { MediaDetails } from '../controls/MediaDetails';
import { usePictureTheme } from '../pictureTheme';
import { Synopsis } from './Synopsis';
import '../../browse/tiles/tiles.css';

const { margins, videoSize } = dimensions;

const styles = createStyles({
  column: { alignItems: 'flex-start' },
  beside: { flex: 1, marginStart: margins.xxLarge },
  below: { width: '100%', marginTop: margins.xLarge },
});

interface Props {
  readonly media: MediaObject;
  readonly pictureWidth: number;
  /** The texts stand below the picture. */
  readonly isUpright?: boolean;
  /** The buttons. */
  readonly children: ReactNode;
}

/** An episode with its picture. */
export function EpisodeCard({ media, pictureWidth, isUpright = false, children }: Props) {
  const theme = usePictureTheme();
  const size = videoSize(pictureWidth);
  return (
    <View style={isUpright ? styles.column : defaultStyles.row}>
      <div className="tile-poster" style={{ ...theme, ...size, flex: 'none' }}>
        <FadingPicture url={getPosterUrl(media, PictureType.Tile, size)} className="tile-picture" />
      </div>
      <View style={isUpright ? styles.below : styles.beside}>
        <MediaDetails media={media} />
        <Synopsis media={media} />
        {children}
      </View>
    </View>
  );
}
