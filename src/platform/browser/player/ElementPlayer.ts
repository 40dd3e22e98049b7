import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import { Log } from '../../../core/log';
import { SECOND_MS } from '../../../core/time';
import { startTimer } from '../../../core/timers';
import type { LikelyStream, NativePlaybackEvent, NativePlayerParameters, Report } from '../../nativePlayer';
import { NO_STREAM, NO_VIEW, PlaybackFailure, PlayerType } from '../../nativePlayer';
import { browserPictureInPicture } from './browserPictureInPicture';
import { Deck } from './Deck';
import { Line } from './Line';
import type { ShakaLoader } from './ShakaLoader';
import { Standby } from './Standby';
import { Stream } from './Stream';
import { errorFromShaka } from './shakaErrors';
import type { VideoSurface } from './VideoSurface';

/** Enough to tell a stop that a start follows. */
const STOP_FOR_GOOD_MS = 60;
/** By then the next picture is there, or it takes long anyhow. */
const AFTER_PICTURE_MS = 400;
/** A stream that halts with more than this waits for the decoder, and with less for the line. */
const ENOUGH_LOADED_S = 0.5;
/** Whoever has started a stream has by then named what may follow it. */
const FORGET_AFTER_MS = SECOND_MS;

/** One player of the module. */
export class ElementPlayer {
  viewId = NO_VIEW;
  streamId = NO_STREAM;
  stream: Stream | undefined;
  private readonly line = new Line();
  private deck = this.createDeck();
  /** With a second decoder the next stream gets ready there, and the two change places when it starts. */
  private spare: Deck | undefined;
  private standby: Standby | undefined;
  /** The viewer watches in the browser's window, which still has the element of the stream before. */
  private isWindowBehind = false;
  /** In this run it has brought no picture, or has made the stream that is watched stall. */
  private isSpareUseless = false;
  private likelyStreams: readonly LikelyStream[] = [];
  private cancelForgetting: (() => void) | undefined;

  constructor(
    private readonly playerType: PlayerType,
    private readonly emit: (event: NativePlaybackEvent) => void,
  ) {}

  get surface(): VideoSurface {
    return this.deck.surface;
  }

  get loader(): ShakaLoader {
    return this.deck.loader;
  }

  /** What fails is told with the stream that it concerns. */
  async operate<Result>(operation: (player: ElementPlayer) => Result | Promise<Result>): Promise<Result> {
    try {
      return await operation(this);
    } catch (error) {
      throw new PlaybackFailure(this.streamId, errorFromShaka(error));
    }
  }

  showIn(host: Element | undefined): void {
    this.surface.showIn(host);
    this.spare?.surface.showIn(host);
  }

  allowWindow(isAllowed: boolean): void {
    this.surface.setOutput({ mayHaveWindow: isAllowed });
    if (!isAllowed) this.spare?.surface.setOutput({ mayHaveWindow: false });
  }

  preload(streams: readonly LikelyStream[]): void {
    this.cancelForgetting?.();
    const isOther = streams[0]?.url !== this.likelyStreams[0]?.url;
    this.likelyStreams = streams;
    if (isOther && this.standby) this.dropStandby();
    if (streams[0]?.mayUseDecoder && !this.isSpareUseless) this.spare ??= this.createDeck(this.surface.host);
    this.readAhead();
  }

  /** Answers a promise for a start that is to be confirmed. */
  setParameters(parameters: NativePlayerParameters): Promise<void> | undefined {
    const confirmation = this.apply(parameters);
    if (this.playerType === PlayerType.MAIN) browserPictureInPicture.follow(this, parameters);
    this.moveWindow();
    return confirmation;
  }

  requireStream(): Stream {
    if (!this.stream) throw new MWError(MWErrorType.PlayerNotStarted, 'Nothing plays');
    return this.stream;
  }

  private apply(parameters: NativePlayerParameters): Promise<void> | undefined {
    if (parameters.stop || parameters.url) this.stop();
    if (parameters.url) {
      this.chooseDeck(parameters.url);
      this.surface.setOutput(parameters);
      this.stream = new Stream(parameters.url, this.surface, this.loader, this.reporterOf(++this.streamId));
      return this.stream.start(parameters);
    }
    // In this order: a move that comes with the end of hiding must still find the picture hidden.
    this.stream?.change(parameters);
    this.surface.setOutput(parameters);
    return undefined;
  }

  private createDeck(host?: Element): Deck {
    const deck = new Deck(this.line, (stream) => this.prepare(stream));
    deck.surface.showIn(host);
    return deck;
  }

  /** All on one deck: the other is busy with what is watched, and then with its end. */
  private readAhead(hasFirstSegments = true): void {
    const { deck, spare, likelyStreams, isSpareUseless } = this;
    const reader = likelyStreams[0]?.mayUseDecoder && !isSpareUseless && spare ? spare : deck;
    const other = reader === deck ? spare : deck;
    other?.loader.preload([]);
    reader.loader.preload(likelyStreams, { hasFirstSegments });
  }

  private prepare(stream: LikelyStream): void {
    const { spare, standby, isSpareUseless, likelyStreams } = this;
    if (!spare || standby || isSpareUseless || stream.url !== likelyStreams[0]?.url) return;
    spare.surface.setOutput({ mayHaveWindow: false });
    this.standby = new Standby(spare.surface.element, spare.loader, stream, (hasFailed) => {
      this.standby = undefined;
      if (hasFailed) this.giveUpSpare();
      else this.readAhead(false);
    });
  }

  private dropStandby(): void {
    this.standby?.release();
    this.standby = undefined;
    this.spare?.loader.unload();
  }

  /** The stream that is watched has come to a halt beside the one that gets ready. */
  private onTrouble(): void {
    if (this.surface.element.seeking) return;
    const { position = 0, bufferedPosition = position } = this.stream?.playhead?.getReport() ?? {};
    if (this.standby?.isSettling && bufferedPosition - position > ENOUGH_LOADED_S) {
      this.giveUpSpare();
    } else {
      this.dropStandby();
      this.readAhead(false);
    }
  }

  private giveUpSpare(): void {
    Log.warn('ElementPlayer', 'The device does not manage two pictures');
    this.isSpareUseless = true;
    this.dropStandby();
    this.readAhead();
  }

  private chooseDeck(url: string): void {
    const { deck, spare } = this;
    this.standby?.release();
    this.standby = undefined;
    this.likelyStreams = [];
    this.cancelForgetting?.();
    this.cancelForgetting = startTimer(FORGET_AFTER_MS, () => this.preload([]));
    if (!spare) return;
    if (spare.loader.hasReadAhead(url)) {
      spare.surface.setOutput(deck.surface.output);
      this.deck = spare;
      this.spare = deck;
      this.isWindowBehind = deck.surface.hasWindow;
    }
    this.spare?.loader.unload(AFTER_PICTURE_MS);
  }

  /** It goes on there with the next stream, as soon as that has a picture to show. */
  private moveWindow(): void {
    const { surface, spare } = this;
    if (!this.isWindowBehind || !(surface.isVisible || surface.hidesPicture)) return;
    this.isWindowBehind = false;
    if (surface.hidesPicture) spare?.surface.setOutput({ mayHaveWindow: false });
    else surface.element.requestPictureInPicture().catch((error) => Log.info('ElementPlayer', 'No window', error));
  }

  private stop(): void {
    const { stream } = this;
    if (!stream) return;
    this.stream = undefined;
    stream.end(this.spare && !this.isSpareUseless ? STOP_FOR_GOOD_MS : 0);
    this.reporterOf(this.streamId)('stopped', { url: stream.url });
  }

  private reporterOf(streamId: number): Report {
    return (eventType, payload) => {
      if (eventType === 'ready') this.moveWindow();
      if (this.standby && (eventType === 'buffering' || eventType === 'error')) this.onTrouble();
      this.emit({ playerType: this.playerType, streamId, eventType, [eventType]: payload });
    };
  }
}
