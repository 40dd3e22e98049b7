import type { PlaybackAsset } from '../backoffice/core/PlaybackSession';
import { notSupported } from '../core/errors';

/** Chooses who gets the licences of protected streams. No licence service is built in, so only clear streams play. */
export const drmFactory = {
  /** A start must not fail for it: whoever asks for a licence is refused then. */
  async initialize(): Promise<void> {},

  async createDRMSessionManager(_asset?: PlaybackAsset): Promise<never> {
    throw notSupported('Playing a protected stream');
  },
};
