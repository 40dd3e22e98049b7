import { boProxy } from '../../backoffice/core/boProxy';
import { Log } from '../../core/log';
import { mw } from '../../core/mw';
import type { ChannelObject } from '../../model/media/ChannelObject';

const TAG = 'Catalog';

/**
 * For when the household may have paid for other channels or products, here or on another device. The line-up is loaded
 * anew only if it has other channels, since that drops the guide. Never rejects.
 */
export async function followLineup(): Promise<void> {
  const { catalog } = mw;
  try {
    const [held, present] = await Promise.all([
      catalog.getAllChannels(),
      boProxy.bo.getChannels(),
      catalog.refreshProducts().catch((error: unknown) => Log.warn(TAG, 'The products stay as they were', error)),
    ]);
    if (describe(held) !== describe(present)) await catalog.refreshChannels();
  } catch (error) {
    Log.warn(TAG, 'The line-up stays as it was', error);
  }
}

/** In any order: not every back office keeps one. */
function describe(channels: readonly ChannelObject[]): string {
  const each = channels.map(({ id, isSubscribed }) => `${id} ${isSubscribed}`);
  return each.sort().join();
}
