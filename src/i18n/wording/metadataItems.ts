import type { MediaObject } from '../../model/media/MediaObject';
import { formatGenres } from '../../model/media/mediaDescription';
import type { BaseMetadata } from '../../model/media/metadata';
import { SportMetadata } from '../../model/media/metadata';
import { getMediaRatingValue } from '../../model/parental/parentalControl';
import { formatChosenDate } from './days';
import { getEpisodeAndSeasonNumber } from './episodes';
import { formatKnownDuration } from './mediaTimes';

/** The texts in the order of the keys. A key that is unknown, or of which the item has nothing, is left out. */
export function getMetadataItems(keys: readonly string[], metadata: BaseMetadata, media?: MediaObject): string[] {
  return keys.map((key) => findItem(key, metadata, media) ?? '').filter(Boolean);
}

function findItem(key: string, metadata: BaseMetadata, media: MediaObject | undefined): string | undefined {
  switch (key) {
    case 'ratingsValue':
      return media?.pcRatings[0]?.value;
    case 'ratings':
      return getMediaRatingValue(media);
    case 'episodeInfo':
      return getEpisodeAndSeasonNumber(media, { showSeason: false });
    case 'genres':
      return formatGenres(metadata.genres);
    case 'productionYear':
      return metadata.productionYear > 0 ? String(metadata.productionYear) : undefined;
    case 'duration':
      return formatKnownDuration(metadata.duration);
    default:
      return metadata instanceof SportMetadata ? findSportItem(key, metadata) : undefined;
  }
}

function findSportItem(key: string, metadata: SportMetadata): string | undefined {
  if (key === 'competitionName' || key === 'teamType' || key === 'stadiumName') return metadata[key];
  if (key === 'gameTime' && metadata.gameTime) return formatChosenDate(metadata.gameTime);
  return undefined;
}
