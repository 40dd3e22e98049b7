import { memo } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { getFormattedDuration } from '../../../i18n/wording/mediaTimes';
import { findMetadata, getMediaDisplayName, getShortestSynopsis } from '../../../model/media/mediaDescription';
import type { TitleObject } from '../../../model/media/TitleObject';
import { PictureType } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { useMediaPCBlocked } from '../../../ui/foundation/mwHooks/useMediaPCBlocked';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { getRatingInfo, joinInfo } from '../../browse/info/mediaInfo';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { ProgressBar } from '../../browse/tiles/ProgressBar';
import { getPosterUrl } from '../../browse/tiles/pictures';
import '../../browse/tiles/tiles.css';
import './episodes.css';

const pictureSize = laterDimensions.pictures.episode;

export const episodeTileHeight = pictureSize.height;

export interface EpisodeTileProps {
  readonly episode: TitleObject;
  /** A new one draws it anew, after the same record has changed. */
  readonly revision: number;
  /** For a touch screen, where a press plays it. */
  readonly onMoreActionsPress?: (episode: TitleObject) => void;
}

/** An episode with its texts beside the picture. The list that it stands in takes the presses. */
export const EpisodeTile = memo(function EpisodeTile({ episode, onMoreActionsPress }: EpisodeTileProps) {
  const { t } = useTranslation();
  const isBlocked = useMediaPCBlocked(episode);
  const number = episode.episode?.number ?? 0;
  const title = getMediaDisplayName(episode);
  const icon = isBlocked ? IconType.Lock : IconType.Films;
  const fallback = <Icon type={icon} size={dimensions.icon.medium} color="currentColor" />;
  const tile = (
    <button
      type="button"
      className="tile episode-tile"
      tabIndex={-1}
      style={{ height: episodeTileHeight }}
      data-index={0}
      data-testid={`episode_${number}`}
    >
      <span className="tile-poster episode-picture" style={pictureSize}>
        <FadingPicture
          url={getPosterUrl(episode, PictureType.Tile, pictureSize)}
          className="tile-picture"
          fallback={fallback}
        />
        {episode.progress > 0 && <ProgressBar progress={episode.progress} />}
      </span>
      <span className="episode-texts">
        <span className="tile-title one-line" dir="auto">
          {number > 0 ? `${number}. ${title}` : title}
        </span>
        <span className="tile-info">{joinInfo([getFormattedDuration(episode), getRatingInfo(episode)])}</span>
        <span className="episode-synopsis" dir="auto">
          {!isBlocked && getShortestSynopsis(findMetadata(episode))}
        </span>
      </span>
    </button>
  );
  if (!onMoreActionsPress) return tile;
  return (
    <div className="episode-line">
      {tile}
      <button
        type="button"
        className="episode-more"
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
  <div key={index} className="tile episode-tile tile-placeholder" style={{ height: episodeTileHeight }}>
    <div className="tile-poster episode-picture" style={pictureSize} />
  </div>
);
