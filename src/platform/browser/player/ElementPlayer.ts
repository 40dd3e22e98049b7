import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { NativePlaybackEvent, NativePlayerParameters, PlayerType, Report } from '../../nativePlayer';
import { NO_STREAM, NO_VIEW, PlaybackFailure } from '../../nativePlayer';
import { ShakaLoader } from './ShakaLoader';
import { Stream } from './Stream';
import { errorFromShaka } from './shakaErrors';
import { VideoSurface } from './VideoSurface';

/** One player of the module. Its element and its library player stay, while streams come and go. */
export class ElementPlayer {
  readonly surface = new VideoSurface();
  readonly loader = new ShakaLoader(this.surface.element);
  viewId = NO_VIEW;
  streamId = NO_STREAM;
  stream: Stream | undefined;

  constructor(
    private readonly playerType: PlayerType,
    private readonly emit: (event: NativePlaybackEvent) => void,
  ) {}

  /** What fails is told with the stream that it concerns. */
  async operate<Result>(operation: (player: ElementPlayer) => Result | Promise<Result>): Promise<Result> {
    try {
      return await operation(this);
    } catch (error) {
      throw new PlaybackFailure(this.streamId, errorFromShaka(error));
    }
  }

  /** Answers a promise for a start that is to be confirmed. */
  setParameters(parameters: NativePlayerParameters): Promise<void> | undefined {
    if (parameters.stop || parameters.url) this.stop();
    if (parameters.url) {
      this.surface.setOutput(parameters);
      this.stream = new Stream(parameters.url, this.surface, this.loader, this.reporterOf(++this.streamId));
      return this.stream.start(parameters);
    }
    // In this order: a move that comes with the end of hiding must still find the picture hidden.
    this.stream?.change(parameters);
    this.surface.setOutput(parameters);
    return undefined;
  }

  requireStream(): Stream {
    if (!this.stream) throw new MWError(MWErrorType.PlayerNotStarted, 'Nothing plays');
    return this.stream;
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
