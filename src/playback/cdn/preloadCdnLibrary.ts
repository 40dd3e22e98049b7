import { Log } from '../../core/log';
import { getPlatformFeatures } from '../../platform/platformFeatures';

/** For the platforms on which the library is too slow to be set up with the first playback. */
export function preloadCdnLibrary(): void {
  const { PreloadPlaybackSessionManager, EnabledNanoCDN } = getPlatformFeatures();
  if (!PreloadPlaybackSessionManager || EnabledNanoCDN) return;
  import('./BPKSessionManager')
    .then(({ BPKSessionManager }) => BPKSessionManager.init())
    .catch((error: unknown) => Log.warn('BPKSessionManager', 'Could not set up the library ahead', error));
}
