import type { Ref } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { SwimlaneItemType } from '../data/Swimlane';

/** A row that moves the focus itself hands OK on through this. */
export interface TileHandle {
  onPress(): void;
}

export interface TileConfig {
  readonly showEpisodeTitle?: boolean;
}

/** What a row tells its tiles, in the same words whichever of the two is speaking. */
export interface SharedTileProps {
  readonly ref?: Ref<TileHandle>;
  readonly testID?: string;
  /** Where a playback that is started from the tile comes from: a `ContentLocation`, or the title of its row. */
  readonly contentLocation?: string;
  readonly tileType?: string;
  readonly config?: TileConfig;
  readonly swimlaneItemType?: SwimlaneItemType;
  readonly contextOverlayEnabled?: boolean;
  readonly previewPlaybackSupported?: boolean;
  readonly previewPlaybackEnabled?: boolean;
  readonly onMount?: () => void;
  readonly onFocus?: () => void;
  readonly onEnlargementChange?: (isEnlarged: boolean) => void;
  readonly onVisibilityChangeRequest?: (visible: boolean) => void;
}

export interface SlotTileProps extends SharedTileProps {
  readonly media: MediaObject;
  readonly staticallyFocused?: boolean;
  readonly scrollOnFocus?: boolean;
  /** `defaultAction` is what the tile would do by itself, if anything. */
  readonly onPress?: (media: MediaObject, defaultAction?: () => void) => void;
  readonly onHoverStateChanged?: (hovered: boolean) => void;
}
