import type { ComponentType } from 'react';
import { isAndroid, isIOS } from '../../../platform/flags';
import { getPlatformFeatures } from '../../../platform/platformFeatures';
import type { Player } from '../../../playback/Player';
import { zorvanExtra } from '../../../ui/kit/zorvanExtra';

export interface SourceFrameProps {
  readonly player: Player;
  readonly url: string;
  /** The page wants to be dismissed. */
  readonly hideFrame?: () => void;
}

const isSupported = (isIOS || isAndroid) && getPlatformFeatures().Webview !== false;

function NotSupportedSourceFrame() {
  return null;
}

/** An interactive page over the picture, where the application can hold one. */
export const SourceFrame: ComponentType<SourceFrameProps> = isSupported
  ? zorvanExtra(async () => (await import('./SourcePlayer')).SourcePlayer)
  : NotSupportedSourceFrame;
