import { CancelResponse } from '../../../core/cancellation';
import { isNotSupportedError } from '../../../core/errors';
import type { MediaObject } from '../../../model/media/MediaObject';
import { ports } from '../../../ui/frame/ports';

/**
 * Asks for the PIN where the media is locked, and rejects with a `CancelResponse` if it stays so. A build without the
 * question opens the player all the same, which says that the media is locked.
 */
export async function unlock(media: MediaObject): Promise<void> {
  if (!media.isBlocked()) return;
  try {
    if (await ports.unlock(media)) return;
  } catch (error) {
    if (isNotSupportedError(error)) return;
    throw error;
  }
  throw new CancelResponse('it stays locked');
}
