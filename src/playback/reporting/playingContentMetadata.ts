/*
 * Describes what is playing for the native player: a title, a second line, whether it is live, and
 * an artwork address. The running programme, if given, supplies the second line and the picture,
 * while the title stays that of the medium.
 */
import { boProxy } from '../../backoffice/core/boProxy';
import type { MediaObject } from '../../model/media/MediaObject';
import { getMediaName } from '../../model/media/mediaDescription';
import { getEpisodeTitle } from '../../model/media/mediaTitles';
import { ContentType } from '../../model/media/mediaTypes';
import { getBestMatchingPicture } from '../../model/pictures/pictureSelection';
import type { PlayingContentMetadata } from '../../platform/nativePlayer';
import { platformServices } from '../../platform/platformServices';

/** `programme` is what a channel or a rolling buffer shows now. */
export function getPlayingContentMetadata(
  media: MediaObject,
  contentType: ContentType,
  programme?: MediaObject,
): PlayingContentMetadata {
  const { width, height } = platformServices.display.getScreenSize();
  // The shorter side makes the square independent of the screen's orientation: 1920 × 1080 and
  // 1080 × 1920 both ask for 1080 × 1080.
  const side = Math.min(width, height);
  const size = { width: side, height: side };
  const picture = getBestMatchingPicture((programme ?? media).pictures, size);
  return {
    contentTitle: getMediaName(media),
    contentProgram: programme ? getMediaName(programme) : (getEpisodeTitle(media) ?? ''),
    contentIsLive: contentType === ContentType.LIVE,
    contentArtworkUri: picture && boProxy.bo.getPictureUrl({ picture, size }),
  };
}
