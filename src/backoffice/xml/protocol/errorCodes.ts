/** The member `InternalError` of an answer's `Error`, which may come with any status. */
export enum QuorinInternalError {
  ECommonInvalidAlias = 'ECommon.InvalidAlias',
  EInvalidSessionId = 'EInvalidSessionId',
  EInvalidSTBId = 'EInvalidSTBId',
  ELocationGeneral = 'ELocation.General',
  /** With a message that begins with `UNKNOWN_PROPERTY`, the query asks for what the back office doesn't offer. */
  ERestServiceError = 'ERestServiceError',
  ESsoError = 'ESsoError',
  EAccessEntitlementIssue = 'EAccess.EntitlementIssue',
  ECustomerInvalidStbId = 'ECustomer.InvalidStbId',
  EGeoLocationAccessFromLocationForbidden = 'EGeoLocation.AccessFromLocationForbidden',
  ESession5JIncompatibleChannelDetected = 'ESession5J.IncompatibleChannelDetected',
  ESession5JIncompatibleContentDetected = 'ESession5J.IncompatibleContentDetected',
  ESession5JIncompatibleEncodingProfiles = 'ESession5J.IncompatibleEncodingProfiles',
  ESystemTooManyConcurrentSessions = 'ESystem.TooManyConcurrentSessions',
  EQuotaExceeded = 'ERecording.QuotaExceeded',
  ERecordingManagementNotEntitledOutsideRollingBuffer = 'ERecording.ManagementNotEntitledOutsideRollingBuffer',
  ERecordingOutsideRollingBuffer = 'ERecording.OutsideRollingBuffer',
  ERecordingOutsideRecordingInThePastLimit = 'ERecording.OutsideRecordingInThePastLimit',
  EInvalidContentId = 'EInvalidContentId',
  EGeneralError = 'EGeneralError',
  EAuthorizationTooManyConcurrentPpvSessions = 'EAuthorization.TooManyConcurrentPpvSessions',
  EAuthorizationNotEntitledToPayPerViewEvent = 'EAuthorization.NotEntitledToPayPerViewEvent',
  EAuthorizationProductNotViewableOnDeviceType = 'EAuthorization.ProductNotViewableOnDeviceType',
  EInvalidEntitlementState = 'EEntitlement.InvalidEntitlementState',
  EExpenditureExceeded = 'EExpenditureExceeded',
  ECustomerExpenditureExceeded = 'ECustomer.ExpenditureExceeded',
  EEntitlementUnsubscriptionNotAllowed = 'EEntitlement.UnsubscriptionNotAllowed',
  EUnsubscriptionNotAllowed = 'EUnsubscriptionNotAllowed',
}

/** What older installations say in place of `ECommonInvalidAlias` and `EQuotaExceeded`. */
export enum QuorinLegacyInternalError {
  EInvalidAlias = 'EInvalidAlias',
  EQuotaExceeded = 'EQuotaExceeded',
}

// Some refusals share a code, and only their message tells them apart.

export const UNKNOWN_PROPERTY = 'Builder for resource';
export const PENDING_UNSUBSCRIPTION = 'There is already pending unsubscription';
export const NO_MUTATIONS_LEFT = 'Customer has no available mutations left';
export const TOO_MANY_DEVICES = [
  'Maximum number of not back-office managed devices',
  'Not allowed to register cpe. Maximum registrations reached.',
] as const;
