import type { LikelyStream } from '../../nativePlayer';
import type { Line } from './Line';
import { ShakaLoader } from './ShakaLoader';
import { VideoSurface } from './VideoSurface';

/** A video element and its library player. Both stay, while streams come and go. */
export class Deck {
  readonly surface = new VideoSurface();
  readonly loader: ShakaLoader;

  constructor(line: Line, onFirstSegments?: (stream: LikelyStream) => void) {
    this.loader = new ShakaLoader(this.surface.element, line, onFirstSegments);
  }
}
