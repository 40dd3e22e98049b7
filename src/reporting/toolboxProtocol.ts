export enum ToolboxEventName {
  Start = 'start',
  Close = 'close',
  Pause = 'pause',
  Resume = 'resume',
  StartBuffering = 'start-buffering',
  ReBuffering = 're-buffering',
  ProgressMark = 'progressmark',
  FirstQuartile = 'firstquartile',
  Midpoint = 'midpoint',
  ThirdQuartile = 'thirdquartile',
  Complete = 'complete',
  Ended = 'ended',
  StreamingProgress = 'StreamingProgress',
  PlaybackError = 'playbackError',
  Login = 'login',
  Logout = 'logout',
}

/** Once for each viewing, after which share of the content, in percent. */
export const PROGRESS_MARKS = [
  [10, ToolboxEventName.ProgressMark],
  [25, ToolboxEventName.FirstQuartile],
  [50, ToolboxEventName.Midpoint],
  [75, ToolboxEventName.ThirdQuartile],
  [95, ToolboxEventName.Complete],
  [99, ToolboxEventName.Ended],
] as const;

export interface ToolboxEvent {
  readonly name: ToolboxEventName;
  /** Of an error. */
  readonly value?: { readonly code: number; readonly description: string };
  /** Its place in the list, from 1. */
  readonly number: number;
}

export interface ToolboxPackage {
  /** Spelt so by the service. Comes with the events of a visit, where the profile is known. */
  readonly user?: { readonly profiledId: string };
  readonly events: readonly ToolboxEvent[];
  /** Comes with the events of a playback. */
  readonly content?: { readonly id: string };
  readonly playerID: string;
  readonly version: number;
}
