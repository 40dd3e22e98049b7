import { memo } from 'react';
import type { MediaObject } from '../../model/media/MediaObject';
import { getMediaDisplayName } from '../../model/media/mediaTitles';
import type { Size } from '../../model/pictures/Picture';
import { PictureType } from '../../model/pictures/Picture';
import { IconType } from '../../ui/kit/icon/IconType';
import { getPosterUrl } from '../browse/tiles/pictures';
import { TileCover } from '../browse/tiles/Tile';
import { Backdrop, backdropSize } from '../promotions/forms/Backdrop';

interface DetailsBackdropProps {
  readonly media: MediaObject;
  readonly size?: Size;
}

/** The picture behind a big screen's page, or else the cover of a book that has none. */
export const DetailsBackdrop = memo(function DetailsBackdrop({ media, size = backdropSize }: DetailsBackdropProps) {
  return (
    <div className="details-ground">
      <Backdrop
        url={getPosterUrl(media, PictureType.Background, size)}
        // As the banner of a page shows it, so that it may be there at once.
        standInUrl={size === backdropSize ? undefined : getPosterUrl(media, PictureType.Background, backdropSize)}
        size={size}
        fallback={
          <div className="details-cover">
            <div>
              <TileCover title={getMediaDisplayName(media)} icon={IconType.Films} />
            </div>
          </div>
        }
      />
    </div>
  );
});
