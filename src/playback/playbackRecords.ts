import type { PlaybackLimitations as AssetLimitations } from '../backoffice/core/playback/PlaybackSession';
import type { Playable } from '../model/media/Playable';
import type { NativePlayerParameters, PositionReport } from '../platform/nativePlayer';
import type { Ad } from './ads/Ad';
import type { AdSessionInfo } from './ads/AdSessionInfo';
import type { EventPosition } from './positions';

export interface ParameterChange {
  /** A content position. */
  readonly position?: number;
  /** In seconds, negative for backwards. */
  readonly skip?: number;
  readonly playRate?: number;
  readonly volume?: number;
  readonly mute?: boolean;
  /** For the pause during a drag of the progress bar. */
  readonly ignoreBookmark?: boolean;
}

export interface StartParameters extends ParameterChange {
  readonly hideVideo?: boolean;
  readonly dvbMute?: boolean;
  /** A `ContentLocation`, or the title of what the viewer has started it from. */
  readonly contentLocation?: string;
  /** Starts shortly before the end. */
  readonly reverseBinge?: boolean;
  readonly allowPictureInPicture?: boolean;
  /** Playbacks of one tag share their volume and mute. */
  readonly storageTag?: string;
}

/** On its way to the native player: its position is a stream position. What a caller has added travels along. */
export type PlayerRecord = NativePlayerParameters & Omit<StartParameters, keyof NativePlayerParameters>;

export interface StartPlaybackRequest {
  /** May hold a token. */
  readonly url: string;
  readonly playable: Playable;
  readonly playbackParameters: StartParameters;
}

/** As a playback keeps them. */
export interface StoredPositions {
  beginPosition: EventPosition;
  endPosition: EventPosition;
  position: EventPosition;
  playRate: number;
}

/** As the viewer sees them: content positions, or, while an advertisement plays, the positions within that. */
export interface PlaybackParameters extends Omit<PositionReport, 'position' | 'bufferedPosition'> {
  /** Absent while a playback is on its way to its bookmark. */
  readonly position?: number;
  readonly duration: number;
  readonly playRate?: number;
  readonly volume?: number;
  readonly audioMuted: boolean;
  readonly ad?: Ad;
  readonly adSessionId?: string;
}

export interface PositionChange extends PositionReport {
  /** A stream position, like the places of the advertisements. */
  readonly bufferedPosition?: number;
  readonly ad?: Ad;
  readonly adSessionId?: string;
}

/** The controls take an absent `allowRestart` as allowed, and any other absent permission as not allowed. */
export interface PlaybackLimitations extends AssetLimitations {
  readonly allowRestart?: boolean;
  readonly allowGoToLive?: boolean;
  readonly allowGoToPreviousEvent?: boolean;
  readonly adBreak?: { readonly currentAdIndex: number; readonly numberOfAds: number };
  readonly adBreaksRanges?: AdSessionInfo['adBreaksRanges'];
  readonly visualSeekSupported?: boolean;
}

/** Answers stream positions, as the native player has reported them. */
export interface PlaybackParametersProvider {
  getPosition(): number;
  getPlaybackParameters(): PositionReport & { readonly playRate: number };
}

export interface PlaybackPositionModifier {
  /** From a stream position to an event position. */
  removeOffset(position: number): number;
}
