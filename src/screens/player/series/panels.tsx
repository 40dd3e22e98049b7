import { isBigScreen } from '../../../platform/flags';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';
import { TouchCover } from './TouchCover';
import type { SeriesDetailsProps } from './useSeasonRows';

// Without one of them, the viewer goes on with the controls.

export const NextEpisodeOffer = zorvanExtra(
  isBigScreen
    ? async () => (await import('./NextEpisodeOfferGrosso')).NextEpisodeOfferGrosso
    : async () => (await import('./VodBingeWatchingOverlayPiccolo')).VodBingeWatchingOverlayPiccolo,
);

export const SeriesDetails = zorvanExtra(
  isBigScreen
    ? async () => (await import('./SeriesDetailsGrosso')).SeriesDetailsGrosso
    : async () => (await import('./VodSeriesOverlayPiccolo')).VodSeriesOverlayPiccolo,
  isBigScreen ? null : EmptySeriesDetails,
);

/** While it is open, all buttons are away, and with them the way back. */
function EmptySeriesDetails({ onClose }: SeriesDetailsProps) {
  return <TouchCover testID="series_details" onBack={onClose} />;
}

export function preloadEpisodePanels(): void {
  for (const panel of [NextEpisodeOffer, SeriesDetails]) void panel.preload();
}

/** Of big screens. */
export const MediaDetailsTemplate = zorvanExtra(
  async () => (await import('./MediaDetailsTemplate')).MediaDetailsTemplate,
);
