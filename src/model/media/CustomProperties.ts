/** What only some back offices tell of a record, for the code that must hand it back or act on it. */
export interface CustomProperties {
  /** Of a title: its kind, as the back office names it. */
  readonly assetType?: string;

  /** Of a guide event. */
  readonly isNetworkRecordingAllowed?: boolean;

  /** Of a channel: whether it can be paused. */
  readonly domainProperties?: { readonly isPLTVAvailable?: boolean };
  /** Of a channel whose address does not come with the playback session. */
  readonly playbackStream?: { readonly url: string; readonly encKeyId?: string };

  /** Of a recording, as are those that follow. */
  readonly airedDateTime?: Date;
  readonly createDateTime?: Date;
  readonly seriesRecordingId?: string;
  readonly parentFromRecordingId?: string;
  readonly virtualParentRecordingId?: string;
}
