import { ContentType } from '../../model/media/mediaTypes';
import type { PlayerType } from '../../platform/nativePlayer';
import type { ContentNames } from '../controller/Description';
import { PlaybackController } from '../controller/PlaybackController';
import type { PlaybackLimitations } from '../playbackRecords';

export class PreviewPlayer extends PlaybackController {
  constructor(playerType: PlayerType) {
    super(playerType, ContentType.VOD);
  }

  override getContentNames(): ContentNames {
    return { contentId: undefined };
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

  override getContentNames(): ContentNames {
    return { contentId: undefined };
  }
}
