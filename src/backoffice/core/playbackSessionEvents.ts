export enum PlaybackSessionEvent {
  /** The session can't be used any more. */
  SessionError = 0,
  /** The ticket expires. */
  DRMNeedsRenewal = 1,
}

export enum SessionTerminationReason {
  UserAction = 'UserAction',
  Other = 'Other',
}
