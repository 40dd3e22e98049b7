/*
 * Models a preview whose playable is whichever of its streams a selector picks, by default the
 * model context's choice for the device.
 */
import { modelContext } from '../ModelContext';
import { MediaObject } from './MediaObject';
import { MediaType } from './mediaTypes';
import { NONE } from './none';
import type { PlaybackStreamObject, StreamSelector } from './PlaybackStreamObject';

/**
 * Looks the context up at each call, so a preview can be built before the context is ready.
 */
const selectForPlatform: StreamSelector = (streams) => modelContext.selectSupportedStream(streams);

/** Plays by itself while its title has the focus. */
export class PreviewObject extends MediaObject {
  streams: readonly PlaybackStreamObject[] = NONE;

  constructor(
    id = '',
    name = '',
    private readonly selectStream = selectForPlatform,
  ) {
    super(id, name);
  }

  getType(): MediaType {
    return MediaType.Preview;
  }

  getPlayable(): PlaybackStreamObject | undefined {
    return this.selectStream(this.streams);
  }
}
