import type shaka from 'shaka-player';
import ShakaAdapter from 'youbora-adapter-shaka';
import type { Plugin } from 'youboralib';
import type { MWError } from '../../../core/errors';
import { Log } from '../../../core/log';
import { getBareUrl } from '../../../core/url';
import type { YouboraParameters } from '../../nativePlayer';
import { findYouboraPlugin } from '../browserYoubora';

const nameDimension = (dimension: number | string) => `content.customDimension.${dimension}`;

/** All that the library has. */
const NO_DIMENSIONS = Object.fromEntries(Array.from({ length: 20 }, (_, index) => [nameDimension(index + 1), null]));

/** Whether an error ends the stream is for the stream to say. */
class StreamAdapter extends ShakaAdapter {
  override errorListener(): void {}
}

/** Tells the vendor's library how one stream fares, from the viewer's choice on. */
export class StreamAnalytics {
  private isFollowed = false;

  constructor(url: string, description: YouboraParameters) {
    // Without the ticket that may follow the address.
    tell((plugin) => plugin.setOptions({ 'content.resource': getBareUrl(url) }));
    this.describe(description);
    tell((plugin) => plugin.fireInit());
  }

  /** Another programme may begin within the stream. */
  describe({ customDimensions = [], ...description }: YouboraParameters): void {
    const options = {
      'content.isLive': description.contentIsLive,
      'content.id': description.contentId,
      'content.playbackType': description.contentPlaybackType,
      'content.type': description.contentType,
      'content.title': description.contentTitle,
      'content.program': description.contentProgram,
      'content.duration': description.contentDuration,
      ...Object.fromEntries(customDimensions.map(({ dimension, value }) => [nameDimension(dimension), value])),
    };
    tell((plugin) => plugin.setOptions(options));
  }

  /** From now on the player's events are those of this stream. */
  follow(player: shaka.Player): void {
    if (this.isFollowed) return;
    this.isFollowed = true;
    tell((plugin) => plugin.setAdapter(new StreamAdapter(player)));
  }

  fail({ type, message }: MWError): void {
    tell((plugin) => plugin.fireFatalError(String(type), message));
  }

  end(): void {
    tell((plugin) => plugin.removeAdapter());
    // It may have ended before there was anything to follow.
    tell((plugin) => plugin.fireStop());
    // They tell who has watched, and the session of the next viewer would begin with them.
    tell((plugin) => plugin.setOptions(NO_DIMENSIONS));
  }
}

/** A fault of the library must not reach the stream. */
function tell(call: (plugin: Plugin) => void): void {
  const plugin = findYouboraPlugin();
  try {
    if (plugin) call(plugin);
  } catch (error) {
    Log.error('StreamAnalytics', 'The library has failed', error);
  }
}
