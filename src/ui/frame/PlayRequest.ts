import type { MediaObject } from '../../model/media/MediaObject';
import type { ZapperParams } from './navigation/AppRouteParams';
import type { NavigatorNode } from './navigation/navigators';

/** What becomes of the place at which the viewer stopped. */
export enum BookmarkHandling {
  Prompt = 0,
  StartFromBookmark = 1,
  StartFromBeginning = 2,
}

/** What follows on the message that the viewer has no right to it. */
export enum MissingEntitlementHandling {
  DoNothing = 0,
  OpenMediaDetails = 1,
  /** They say so too, in place of the message. */
  OnlyOpenMediaDetails = 2,
}

interface PlayOptions {
  /** Of the screen on which the viewer has pressed. Nothing opens any more once that is out of sight. */
  readonly navigation: NavigatorNode & { isFocused(): boolean };
  /** A `ContentLocation`, or the title of the row from which the viewer starts it. The ad server is told. */
  readonly contentLocation: string;
  readonly fullScreen?: boolean;
  /** Absent: the viewer is asked, if there is a place to go on from. */
  readonly bookmarkHandling?: BookmarkHandling;
  /** What is playing ends with its last advertisement first. */
  readonly postrollAdWaitEnabled?: boolean;
  /** False leaves it to the screen that plays to tell of a missing right. */
  readonly entitlementVerificationEnabled?: boolean;
  readonly missingEntitlementHandling?: MissingEntitlementHandling;
  /** The player that is open plays it, in place of a new one above it. */
  readonly shouldReplaceMediaPlayer?: boolean;
}

export interface MediaToPlay {
  /** The record of a tile will do. */
  readonly media: MediaObject;
  readonly tvScreenParams?: undefined;
  /**
   * For a tile that plays at once: what is on is watched live, and what can't be played makes the request reject, so that
   * the caller can tell about it instead.
   */
  readonly directly?: boolean;
  /** Nothing plays here: the link of the title's first content opens. */
  readonly opensLink?: boolean;
}

interface ChannelToPlay {
  readonly media?: undefined;
  /** The television screen opens with these, and asks by itself for what it needs. */
  readonly tvScreenParams: ZapperParams;
}

export type PlaySubject = MediaToPlay | ChannelToPlay;

export type PlayRequest = PlayOptions & PlaySubject;

/** Within a page that knows where the viewer has come from. */
export type PlayChoice = Omit<PlayOptions, 'navigation' | 'contentLocation'> & PlaySubject;

/** As a screen makes it, which has only one navigation. */
export type LaunchRequest = PlayChoice & Pick<PlayOptions, 'contentLocation'>;
