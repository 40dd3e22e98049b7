import { MWErrorType } from '../../../core/errorTypes';
import {
  NO_MUTATIONS_LEFT,
  PENDING_UNSUBSCRIPTION,
  QuorinInternalError,
  QuorinLegacyInternalError,
  TOO_MANY_DEVICES,
} from '../protocol/errorCodes';
import type { RefusalMeaning, TypesByCode } from './answerErrors';

// What the refusals of some operations mean. A key that is missing here is a code without a meaning of its own.

const byCode =
  (types: TypesByCode, otherwise?: MWErrorType): RefusalMeaning =>
  (code) =>
    types[code] ?? otherwise;

export const refusedCustomer = byCode({
  [QuorinInternalError.ECommonInvalidAlias]: MWErrorType.BOInvalidCustomerID,
  [QuorinLegacyInternalError.EInvalidAlias]: MWErrorType.BOInvalidCustomerID,
});

export const refusedSession = byCode(
  {
    [QuorinInternalError.EAccessEntitlementIssue]: MWErrorType.PlaybackEntitlementIssue,
    [QuorinInternalError.EAuthorizationNotEntitledToPayPerViewEvent]: MWErrorType.PlaybackEntitlementIssue,
    [QuorinInternalError.EGeoLocationAccessFromLocationForbidden]: MWErrorType.PlaybackLocationForbidden,
    [QuorinInternalError.ESession5JIncompatibleChannelDetected]: MWErrorType.PlaybackSessionContentNotPlayable,
    [QuorinInternalError.ESession5JIncompatibleContentDetected]: MWErrorType.PlaybackSessionContentNotPlayable,
    [QuorinInternalError.ESession5JIncompatibleEncodingProfiles]: MWErrorType.PlaybackSessionContentNotPlayable,
    [QuorinInternalError.EAuthorizationTooManyConcurrentPpvSessions]: MWErrorType.PlaybackTooManyConcurrentSessions,
    [QuorinInternalError.ESystemTooManyConcurrentSessions]: MWErrorType.PlaybackTooManyConcurrentSessions,
    [QuorinInternalError.EAuthorizationProductNotViewableOnDeviceType]: MWErrorType.PlaybackNotViewableOnDevice,
    [QuorinInternalError.EInvalidContentId]: MWErrorType.PlaybackSessionInvalidContent,
  },
  MWErrorType.PlaybackSessionGeneralError,
);

export const unknownSession = byCode({
  [QuorinInternalError.EInvalidSessionId]: MWErrorType.PlaybackSessionExpired,
});

export const refusedRecording = byCode({
  [QuorinInternalError.EQuotaExceeded]: MWErrorType.BOPvrQuotaExceeded,
  [QuorinLegacyInternalError.EQuotaExceeded]: MWErrorType.BOPvrQuotaExceeded,
  [QuorinInternalError.ERecordingManagementNotEntitledOutsideRollingBuffer]: MWErrorType.PvrOutsidePastLimit,
  [QuorinInternalError.ERecordingOutsideRollingBuffer]: MWErrorType.PvrOutsidePastLimit,
  [QuorinInternalError.ERecordingOutsideRecordingInThePastLimit]: MWErrorType.PvrOutsidePastLimit,
});

export const refusedPurchase = byCode({
  [QuorinInternalError.EInvalidEntitlementState]: MWErrorType.PurchaseAlreadyAcquired,
  [QuorinInternalError.EExpenditureExceeded]: MWErrorType.PurchaseExpenditureLimitReached,
  [QuorinInternalError.ECustomerExpenditureExceeded]: MWErrorType.PurchaseExpenditureLimitReached,
});

const UNSUBSCRIPTION_REFUSALS: readonly string[] = [
  QuorinInternalError.EEntitlementUnsubscriptionNotAllowed,
  QuorinInternalError.EUnsubscriptionNotAllowed,
];

export const refusedUnsubscription: RefusalMeaning = (code, message) =>
  UNSUBSCRIPTION_REFUSALS.includes(code) && message.includes(PENDING_UNSUBSCRIPTION)
    ? MWErrorType.UnsubscribeAlreadyRequested
    : undefined;

export const refusedRegistration: RefusalMeaning = (_code, message) => {
  if (TOO_MANY_DEVICES.some((phrase) => message.includes(phrase))) return MWErrorType.TooManyDevices;
  return message.includes(NO_MUTATIONS_LEFT) ? MWErrorType.TooManyDeviceSwaps : MWErrorType.FailedToRegisterNewDevice;
};

export const refusedUnregistration: RefusalMeaning = (_code, message) =>
  message.includes(NO_MUTATIONS_LEFT) ? MWErrorType.TooManyDeviceSwaps : MWErrorType.FailedToUnregisterDevice;
