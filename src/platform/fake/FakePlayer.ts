/*
 * Acts as the native player module in memory. A command names a player type, `getDeck` picks the
 * deck for it, and the deck or its current stream holds the result. The main player is this object
 * itself, the audio player a second deck. Both decks send into one emitter, so a listener hears
 * the two players through a single subscription.
 */
import type { Unsubscribe } from '../../core/EventEmitter';
import { EventEmitter } from '../../core/EventEmitter';
import type {
  BufferedRange,
  LikelyStream,
  NativeLogLevel,
  NativePlaybackEvent,
  NativePlayerModule,
  NativePlayerParameters,
  StreamAnswer,
  Thumbnail,
  Track,
} from '../nativePlayer';
import { PlayerType } from '../nativePlayer';
import { FakeDeck } from './FakeDeck';

const BUFFER_AHEAD_S = 10;

/** The player module, and at the same time the deck of its main player. Set `contentOf` to have streams play. */
export class FakePlayer extends FakeDeck implements NativePlayerModule {
  readonly audio: FakeDeck;
  private readonly events: EventEmitter<{ event: [NativePlaybackEvent] }>;

  constructor() {
    // Reads `this.events` only when an event is sent, so it can be passed to `super` before `this`
    // exists. An event sent before the constructor's last line has run would throw.
    const emit = (event: NativePlaybackEvent) => this.events.notify('event', event);
    super(PlayerType.MAIN, emit);
    this.audio = new FakeDeck(PlayerType.AUDIO, emit);
    this.events = new EventEmitter();
  }

  setParameters(viewId: number, parameters: NativePlayerParameters): Promise<StreamAnswer> {
    return this.getDeck(parameters.playerType).take(viewId, parameters);
  }

  async switchPlayerView(_oldViewId: number, newViewId: number, playerType: PlayerType): Promise<StreamAnswer> {
    // Only the view changes: the answer names the stream that the deck already has, and the old
    // view's id plays no part.
    const deck = this.getDeck(playerType);
    deck.viewId = newViewId;
    return { streamId: deck.streamId };
  }

  async setPlaybackBoundaries(playerType: PlayerType, begin: number, end: number): Promise<void> {
    const deck = this.getDeck(playerType);
    // Kept on the deck even when nothing plays; a stream that is running gets the same object at
    // once.
    deck.boundaries = { begin, end };
    if (deck.stream) deck.stream.boundaries = deck.boundaries;
  }

  async updateThumbnail(playerType: PlayerType, position: number): Promise<Thumbnail | undefined> {
    return this.getDeck(playerType).stream?.findThumbnail(position);
  }

  async setAudioTrack(playerType: PlayerType, track: Track): Promise<void> {
    const deck = this.getDeck(playerType);
    deck.audioTrack = track;
    deck.stream?.reportAudioTracks(track);
  }

  async setSubtitleTrack(playerType: PlayerType, track: Track): Promise<void> {
    const deck = this.getDeck(playerType);
    deck.subtitleTrack = track;
    deck.stream?.reportSubtitleTracks(track);
  }

  async getBufferedRanges(playerType: PlayerType): Promise<readonly BufferedRange[]> {
    const positions = this.getDeck(playerType).stream?.positions;
    if (!positions) return [];
    // At 95 of 100 seconds this answers 95 to 100, not 105. Without a stream there are no ranges.
    return [{ start: positions.position, end: Math.min(positions.position + BUFFER_AHEAD_S, positions.endPosition) }];
  }

  setLogLevel(playerType: PlayerType, level: NativeLogLevel): void {
    this.getDeck(playerType).logLevel = level;
  }

  onPlaybackEvent(listener: (event: NativePlaybackEvent) => void): Unsubscribe {
    return this.events.on('event', listener);
  }

  registerView(): Unsubscribe {
    return () => {};
  }

  warmUp(): void {}

  preload(playerType: PlayerType, streams: readonly LikelyStream[]): void {
    this.getDeck(playerType).likelyStreams = streams;
  }

  private getDeck(playerType: PlayerType): FakeDeck {
    return playerType === PlayerType.AUDIO ? this.audio : this;
  }
}
