/** What only some back offices tell of a record, for the code that must hand it back or act on it. */
export interface CustomProperties {
  /** Of a title: its kind, as the back office names it. */
  readonly assetType?: string;

  /** Of a guide event. */
  readonly isNetworkRecordingAllowed?: boolean;

  /** Of a channel: what a viewer may do with its programmes. */
  readonly domainProperties?: {
    /** It can be paused. */
    readonly isPLTVAvailable?: boolean;
    /** Winding on while it is paused, in a programme that has aired, and in one begun from its start. */
    readonly isFFWDEnabledPLTV?: boolean;
    readonly isFFWDEnabledCUTV?: boolean;
    readonly isFFWDEnabledSOTV?: boolean;
    /** A programme that is on can be begun from its start. */
    readonly restartTVAvailable?: boolean;
    /** In milliseconds from its start: how long it can be watched. */
    readonly restartTVWindow?: number;
  };
  /** Of a channel whose address does not come with the playback session. */
  readonly playbackStream?: { readonly url: string; readonly encKeyId?: string };

  /** Of a recording, as are those that follow. */
  readonly airedDateTime?: Date;
  readonly createDateTime?: Date;
  readonly seriesRecordingId?: string;
  readonly virtualParentRecordingId?: string;
}
