import type { MWErrorType } from '../../core/errorTypes';
import type {
  LikelyStream,
  NativeEventType,
  NativeLogLevel,
  NativePlaybackEvent,
  NativePlaybackPayloads,
  NativePlayerParameters,
  PlayerType,
  StreamAnswer,
  Track,
} from '../nativePlayer';
import { NO_STREAM, NO_VIEW } from '../nativePlayer';
import type { Boundaries } from '../playbackWindow';
import type { SimulatedContent } from './SimulatedStream';
import { SimulatedStream } from './SimulatedStream';

/** One player of the fake module. It keeps what it is told, for a test to look at. */
export class FakeDeck {
  /** Every record that it was sent, refused ones too. */
  readonly records: NativePlayerParameters[] = [];
  readonly startedUrls: string[] = [];
  url: string | undefined;
  likelyStreams: readonly LikelyStream[] = [];
  viewId = NO_VIEW;
  streamId = NO_STREAM;
  isHidden = false;
  isMuted = false;
  volume = 1;
  playRate = 1;
  boundaries: Boundaries | undefined;
  audioTrack: Track | undefined;
  subtitleTrack: Track | undefined;
  logLevel: NativeLogLevel | undefined;
  stream: SimulatedStream | undefined;

  /** What an address plays, by the test's clock. Where it answers nothing, only the test reports. */
  contentOf: ((url: string) => SimulatedContent | undefined) | undefined;
  /** Runs before any record takes effect, which it may delay, or refuse with a `PlaybackFailure`. */
  onRecord: ((record: NativePlayerParameters) => void | Promise<void>) | undefined;
  /** Runs between a start and its answer, which it may delay or turn into a rejection. */
  onStart: ((url: string) => void | Promise<void>) | undefined;

  constructor(
    private readonly playerType: PlayerType,
    private readonly emit: (event: NativePlaybackEvent) => void,
  ) {}

  /** In the order of likelihood. */
  get preloadedUrls(): string {
    return this.likelyStreams.map(({ url }) => url).join();
  }

  /** Of a simulated stream. */
  get position(): number | undefined {
    return this.stream?.positions.position;
  }

  report<Type extends NativeEventType>(
    eventType: Type,
    payload: NativePlaybackPayloads[Type],
    streamId = this.streamId,
  ): void {
    this.emit({ playerType: this.playerType, streamId, eventType, [eventType]: payload });
  }

  /** The stream breaks off. */
  fail(error: MWErrorType, message?: string): void {
    this.stream?.end();
    this.report('error', { error, message });
  }

  async take(viewId: number, record: NativePlayerParameters): Promise<StreamAnswer> {
    this.records.push(record);
    if (this.onRecord) await this.onRecord(record);
    const { url } = record;
    if (record.stop || url) this.stop();
    if (url) this.start(viewId, url);
    this.isHidden = record.hideVideo ?? this.isHidden;
    this.isMuted = record.mute ?? this.isMuted;
    this.volume = record.volume ?? this.volume;
    this.playRate = record.playRate ?? this.playRate;
    this.stream?.change(record);
    const { streamId } = this;
    if (url) await this.onStart?.(url);
    return { streamId };
  }

  private start(viewId: number, url: string): void {
    const streamId = ++this.streamId;
    this.url = url;
    this.viewId = viewId;
    this.playRate = 1;
    this.startedUrls.push(url);
    const content = this.contentOf?.(url);
    this.stream = content && new SimulatedStream(url, content, (type, payload) => this.report(type, payload, streamId));
  }

  private stop(): void {
    const { url } = this;
    this.stream?.end();
    this.url = this.stream = this.boundaries = this.audioTrack = this.subtitleTrack = undefined;
    if (url) this.report('stopped', { url });
  }
}
