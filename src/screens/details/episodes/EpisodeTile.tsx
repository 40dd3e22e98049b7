import type { MouseEvent } from 'react';
import { memo } from 'react';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import type { EventObject } from '../../../model/media/EventObject';
import { isEvent } from '../../../model/media/guards';
import { findMetadata, getShortestSynopsis } from '../../../model/media/mediaDescription';
import { findEpisode } from '../../../model/media/mediaParts';
import { getPlaybackProgress } from '../../../model/media/mediaProgress';
import { getMediaDisplayName } from '../../../model/media/mediaTitles';
import { TitleType } from '../../../model/media/mediaTypes';
import { getLongestSynopsis } from '../../../model/media/metadataFacts';
import { getPurchaseStatus } from '../../../model/media/purchase';
import { PictureType } from '../../../model/pictures/Picture';
import { isMobile, isMouseAvailable, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { useMediaPCBlocked } from '../../../ui/foundation/mwHooks/useMediaPCBlocked';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getLineHeight } from '../../../ui/foundation/text/textStyles';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { getAiringInfo, joinInfo } from '../../browse/info/mediaInfo';
import { ChannelMark } from '../../browse/tiles/ChannelMark';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { ProgressBar } from '../../browse/tiles/ProgressBar';
import { getPosterUrl } from '../../browse/tiles/pictures';
import { TileRating } from '../../browse/tiles/Tile';
import { tileDimensions } from '../../browse/tiles/tileDimensions';
import { isKnownToBeMissing } from '../info/detailsFacts';
import type { ListedEpisode } from './SeriesEpisodes';
import '../../browse/tiles/tiles.css';
import './episodes.css';

const pictureSize = laterDimensions.pictures.episode;

const SYNOPSIS_LINES = 2;
/** With more room below it than above, so that it doesn't seem to belong to the next episode. */
const SYNOPSIS_HEIGHT = 3 * tileDimensions.descriptionMargin + SYNOPSIS_LINES * getLineHeight(TextType.TileSubhead);

/** Beside the picture a phone has room for the title alone. */
export const episodeTileHeight = pictureSize.height + (isPhone ? SYNOPSIS_HEIGHT : 0);

const tileClass = `tile episode-tile ${isPhone ? 'episode-narrow' : ''}`;

export interface EpisodeTileProps {
  readonly episode: ListedEpisode;
  /** A new one draws it anew, after the same record has changed. */
  readonly revision: number;
  /** For a touch screen, where a press plays it. */
  readonly onMoreActionsPress?: (episode: ListedEpisode) => void;
  /** By so much it is higher than others, because its whole synopsis is shown. */
  readonly unfoldedHeight?: number;
  readonly onUnfold?: (episode: ListedEpisode, unfoldedHeight: number) => void;
}

/** Of a series that only the guide has, the same episode is listed each time that it airs. */
function findAiring(episode: ListedEpisode): EventObject | undefined {
  if (isEvent(episode)) return episode;
  return episode.type === TitleType.EPG && episode.events.length === 1 ? episode.events[0] : undefined;
}

/** An episode with its texts beside the picture. The list that it stands in takes the presses. */
export const EpisodeTile = memo(function EpisodeTile(props: EpisodeTileProps) {
  const { episode, onMoreActionsPress, unfoldedHeight = 0, onUnfold } = props;
  const { t } = useTranslation();
  const isBlocked = useMediaPCBlocked(episode);
  const airing = findAiring(episode);
  const number = findEpisode(episode)?.number ?? 0;
  const progress = getPlaybackProgress(episode);
  const title = getMediaDisplayName(episode);
  const icon = isBlocked ? IconType.Lock : IconType.Films;
  const fallback = <Icon type={icon} size={dimensions.icon.medium} color="currentColor" />;
  const unfold = (event: MouseEvent<HTMLElement>) => {
    const { scrollHeight, clientHeight } = event.currentTarget;
    const hiddenHeight = unfoldedHeight > 0 ? 0 : scrollHeight - clientHeight;
    if (!onUnfold || hiddenHeight === unfoldedHeight) return;
    event.stopPropagation();
    onUnfold(episode, hiddenHeight);
  };
  const getSynopsis = onUnfold ? getLongestSynopsis : getShortestSynopsis;
  const synopsis = (
    // biome-ignore lint/a11y: a screen reader reads all of it in any case
    <span className={`episode-synopsis ${unfoldedHeight > 0 ? 'episode-unfolded' : ''}`} dir="auto" onClick={unfold}>
      {isMobile && isKnownToBeMissing(episode) && <b className="episode-missing">{t('mediaDetails.notEntitled')}</b>}
      {!isBlocked && getSynopsis(findMetadata(episode))}
    </span>
  );
  const tile = (
    <button
      type="button"
      className={`${tileClass} ${onMoreActionsPress ? '' : 'episode-alone'}`}
      tabIndex={-1}
      style={{ height: episodeTileHeight + unfoldedHeight }}
      data-index={0}
      data-testid={`episode_${number}`}
    >
      <span className="tile-poster episode-picture" style={pictureSize}>
        <FadingPicture
          url={getPosterUrl(episode, PictureType.Tile, pictureSize)}
          className="tile-picture"
          fallback={fallback}
        />
        {airing && <ChannelMark channel={mw.catalog.getChannelById(airing.channelId)} />}
        {progress > 0 && <ProgressBar progress={progress} />}
      </span>
      <span className="episode-texts">
        <span className={`tile-title ${isPhone ? '' : 'one-line'}`} dir="auto">
          {number > 0 ? `${number}. ${title}` : title}
        </span>
        <span className="tile-info">
          <TileRating media={episode} isAlwaysShown />
          {joinInfo([airing && getAiringInfo(airing), getFormattedDuration(episode)])}
        </span>
        {!isPhone && synopsis}
      </span>
      {isPhone && synopsis}
    </button>
  );
  if (!onMoreActionsPress) return tile;
  return (
    <div className="episode-line">
      {tile}
      <button
        type="button"
        className="episode-more"
        style={{ height: pictureSize.height }}
        aria-label={t('mediaPlayer.moreActions')}
        data-testid="button_episode_menu"
        onClick={() => onMoreActionsPress(episode)}
      >
        <Icon type={IconType.MoreActions} size={dimensions.icon.small} color="currentColor" />
      </button>
    </div>
  );
});

/** In place of an episode that is on its way. */
export const renderPendingEpisode = (index: number) => (
  <div key={index} className={`${tileClass} tile-placeholder`} style={{ height: episodeTileHeight }}>
    <div className="tile-poster episode-picture" style={pictureSize} />
  </div>
);

interface FocusedEpisodeProps {
  readonly episode: ListedEpisode;
  readonly onMoreInfo: (episode: ListedEpisode) => void;
}

/** Lies over the focused episode of a big screen: what OK does with it, and that the next arrow tells more about it. */
export function FocusedEpisode({ episode, onMoreInfo }: FocusedEpisodeProps) {
  const { t } = useTranslation();
  const { buyable, rentable } = getPurchaseStatus(episode);
  const icon = buyable || rentable ? IconType.BuyPpv : IconType.PlaySolid;
  return (
    <div className="episode-focus">
      <div className="episode-press" style={pictureSize}>
        <span className="episode-press-icon">
          <Icon type={icon} size={dimensions.icon.large} color="currentColor" />
        </span>
      </div>
      <button
        type="button"
        className="episode-side"
        tabIndex={-1}
        aria-label={t('newMediaDetails.moreInfo')}
        onClick={() => onMoreInfo(episode)}
      >
        <Icon
          type={isMouseAvailable ? IconType.MoreInfo : IconType.ArrowRight}
          size={dimensions.icon.medium}
          color="currentColor"
        />
      </button>
    </div>
  );
}
