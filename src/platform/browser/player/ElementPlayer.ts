import type { NativePlaybackEvent, NativePlayerParameters, PlayerType } from '../../nativePlayer';
import { NO_STREAM, NO_VIEW } from '../../nativePlayer';
import { ShakaLoader } from './ShakaLoader';
import type { Report } from './Stream';
import { Stream } from './Stream';
import { VideoSurface } from './VideoSurface';

/** One player of the module. Its element and its library player stay, while streams come and go. */
export class ElementPlayer {
  readonly surface = new VideoSurface();
  readonly loader = new ShakaLoader(this.surface.element);
  viewId = NO_VIEW;
  streamId = NO_STREAM;
  private stream: Stream | undefined;

  constructor(
    private readonly playerType: PlayerType,
    private readonly emit: (event: NativePlaybackEvent) => void,
  ) {}

  setParameters(parameters: NativePlayerParameters): void {
    if (parameters.stop || parameters.url) this.stop();
    this.surface.setOutput(parameters);
    if (parameters.url) {
      this.stream = new Stream(parameters.url, this.surface, this.loader, this.reporterOf(++this.streamId));
      this.stream.start(parameters);
    } else {
      this.stream?.change(parameters);
    }
  }

  private stop(): void {
    const { stream } = this;
    if (!stream) return;
    this.stream = undefined;
    stream.end();
    this.reporterOf(this.streamId)('stopped', { url: stream.url });
  }

  private reporterOf(streamId: number): Report {
    return (eventType, payload) =>
      this.emit({ playerType: this.playerType, streamId, eventType, [eventType]: payload });
  }
}
