import type { ComponentType } from 'react';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { Player } from '../../../playback/Player';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';

export interface SourceFrameProps {
  readonly player: Player;
  readonly url: string;
  /** The page wants to be dismissed. */
  readonly hideFrame?: () => void;
  /** Absent while the player's controls are there. */
  readonly showControls?: () => void;
}

const isSupported = getPlatformFeatures().Webview !== false;

function NotSupportedSourceFrame() {
  return null;
}

/** An interactive page over the picture, where the application can hold one. */
export const SourceFrame: ComponentType<SourceFrameProps> = isSupported
  ? zorvanExtra(async () => (await import('./SourcePlayer')).SourcePlayer)
  : NotSupportedSourceFrame;
