import { isBigScreen } from '../../../platform/flags';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';

// They come with their first opening. Without one, the viewer goes on with the controls.

export const NextEpisodeOffer = zorvanExtra(
  isBigScreen
    ? async () => (await import('./NextEpisodeOfferGrosso')).NextEpisodeOfferGrosso
    : async () => (await import('./VodBingeWatchingOverlayPiccolo')).VodBingeWatchingOverlayPiccolo,
);

export const SeriesDetails = zorvanExtra(
  isBigScreen
    ? async () => (await import('./SeriesDetailsGrosso')).SeriesDetailsGrosso
    : async () => (await import('./VodSeriesOverlayPiccolo')).VodSeriesOverlayPiccolo,
);

/** Of big screens. */
export const MediaDetailsTemplate = zorvanExtra(
  async () => (await import('./MediaDetailsTemplate')).MediaDetailsTemplate,
);
