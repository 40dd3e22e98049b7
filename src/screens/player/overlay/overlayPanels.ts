import type { ComponentType } from 'react';
import type { DetailsProps, MediaOverlayPiccoloProps, SeriesDetailsProps } from './overlayParts';

/** Each comes with its first opening, through `zorvanExtra`. Without one the overlay shows what plays, in short. */
export const overlayPanels: {
  readonly SeriesDetails?: ComponentType<SeriesDetailsProps>;
  readonly MediaDetailsTemplate?: ComponentType<DetailsProps>;
  readonly MediaOverlayPiccolo?: ComponentType<MediaOverlayPiccoloProps>;
} = {};
