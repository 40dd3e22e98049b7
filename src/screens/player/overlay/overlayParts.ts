import type { ReactNode } from 'react';
import { doNothing } from '../../../core/stableDefaults';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { LaunchRequest } from '../../../ui/frame/PlayRequest';

export enum BingeWatchingState {
  /** Until something else plays. */
  Cancelled = 0,
  WaitingForEpisodeEnd = 1,
  EpisodeEnd = 2,
  /** The viewer has asked to end the episode early. */
  SkipEpisode = 3,
}

/** The offer of the next episode. */
export interface BingeControls {
  /** The offer stands. */
  readonly bingeActive: boolean;
  readonly bingeState: BingeWatchingState;
  /** All of the series, in its order. */
  readonly episodes: readonly TitleObject[];
  readonly isEpisode: boolean;
  readonly isLastEpisode: boolean;
  readonly nextEpisode?: TitleObject;
  readonly shouldShowBinge: boolean;
  /** The viewer may have bought it. */
  refreshNextEpisode(): void;
  setBingeState(state: BingeWatchingState): void;
}

/** Of what is no episode. */
export const noBingeControls: BingeControls = {
  bingeActive: false,
  bingeState: BingeWatchingState.WaitingForEpisodeEnd,
  episodes: [],
  isEpisode: false,
  isLastEpisode: false,
  shouldShowBinge: false,
  refreshNextEpisode: doNothing,
  setBingeState: doNothing,
};

/** What the buttons of the offer and of the details do. The overlay owns them, so that they outlive every panel. */
export interface OfferHandlers {
  onWatch(title: TitleObject): void;
  onBingeBack(): void;
  onBingeStop(): void;
  onBuyPress(title: TitleObject): void;
  onRentPress(title: TitleObject): void;
}

/** What every panel of details gets. */
export interface DetailsProps {
  readonly handlers: OfferHandlers;
  readonly media: MediaObject;
  readonly contentLocation?: string;
  readonly overlayVisible: boolean;
  /** An advertisement leaves room for one line. */
  readonly descriptionNumberOfLines?: number;
}

/** Which form the panel of an episode takes. */
export enum SeriesDetailsType {
  /** What plays, in short. */
  Overlay = 0,
  EpisodeList = 1,
  Binge = 2,
}

export interface SeriesDetailsProps extends DetailsProps {
  readonly type: SeriesDetailsType;
  readonly episodes: readonly TitleObject[];
  readonly bingeEpisode?: TitleObject;
}

/** The layer of touch devices, which holds the list of episodes and the offer of the next one. */
export interface MediaOverlayPiccoloProps {
  readonly bingeControls: BingeControls;
  readonly media: MediaObject;
  readonly contentLocation?: string;
  readonly showEpisodesOverlay: boolean;
  readonly detailButtonsHandlers: OfferHandlers;
  readonly onBackPressed: () => void;
  readonly onSeriesOverlayClose: () => void;
}

/** Plays it in the player that is open. Resolves when it does, or when the viewer has turned back. */
export type StartPlayback = (request: LaunchRequest) => Promise<void>;

/** The titles that are promoted during a title. */
export interface CtaControls {
  renderCtaOverlay(): ReactNode;
  /** A promoted title plays in place of the one that the viewer has chosen. */
  readonly ctaPlaybackRunning: boolean;
  /** The OK key belongs to the tile. */
  readonly ctaOverlayVisible: boolean;
  /** Called at the end of the promoted title, and when the viewer stops it. */
  startInterruptedMedia(): void;
}

export const noCtaControls: CtaControls = {
  renderCtaOverlay: () => null,
  ctaPlaybackRunning: false,
  ctaOverlayVisible: false,
  startInterruptedMedia: doNothing,
};
