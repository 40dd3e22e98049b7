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

/** As a back office reports it. Only a session that is `Created` can be played. */
export enum SessionState {
  Created = 'Created',
  Unauthorized = 'Unauthorized',
  EntitlementTimedOut = 'EntitlementTimedOut',
  Deleted = 'Deleted',
}
