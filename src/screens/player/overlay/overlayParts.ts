import type { ReactNode } from 'react';
import type { TitleObject } from '../../../model/media/TitleObject';
import type { LaunchRequest } from '../../../ui/frame/PlayRequest';

/** What the buttons of the offer and of the details do. The overlay owns them, so that they outlive every panel. */
export interface OfferHandlers {
  onWatch(title: TitleObject): void;
  onBingeBack(): void;
  onBuyPress(title: TitleObject): void;
  onRentPress(title: TitleObject): void;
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
