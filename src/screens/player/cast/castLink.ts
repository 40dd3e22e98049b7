import { Log } from '../../../core/log';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { ChromecastContextValue } from '../../../ui/foundation/ChromecastContext';
import { isReceiverConnected } from '../../../ui/foundation/ChromecastContext';

type Session = { getValue(): ChromecastContextValue };

let session: Session | undefined;

/** Called by whoever follows the receivers, where there can be any. */
export function linkCastSession(current: Session): () => void {
  session = current;
  return () => {
    if (session === current) session = undefined;
  };
}

/**
 * For whoever is about to play something: true when a connected receiver plays it instead. `prepare` is done first, such
 * as ending what plays here. The position is in seconds.
 */
export function castInstead(media: MediaObject, position = 0, prepare?: () => Promise<unknown>): boolean {
  const cast = session?.getValue();
  if (!cast || !isReceiverConnected(cast)) return false;
  // It plays already.
  if (media.equals(cast.media)) return true;
  Promise.resolve(prepare?.())
    .then(() => cast.castMedia(media, position))
    .catch((error: unknown) =>
      Log.error('Cast', 'Failed to cast media despite existing chromecast connection.', error),
    );
  return true;
}
