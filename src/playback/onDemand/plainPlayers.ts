import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType } from '../../platform/nativePlayer';
import { PlaybackController } from '../controller/PlaybackController';
import type { PlaybackLimitations } from '../playbackRecords';

export class PreviewPlayer extends PlaybackController {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.VOD);
  }

  protected override getYouboraContentId(): undefined {
    return undefined;
  }
}

export class ReelPlayer extends PlaybackController {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.REEL);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    return { allowPause: true };
  }
}

export class TestPlayer extends PlaybackController {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.TEST);
  }
}

export class AudioPlayer extends PlaybackController {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.AUDIO);
  }

  protected override getYouboraContentId(): undefined {
    return undefined;
  }
}
