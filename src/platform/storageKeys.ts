export enum AsyncStorageKey {
  UniqueId = 'DeviceInfo-uniqueId',
  AdsUniqueId = 'DeviceInfo-adsUniqueId',
  IFA = 'DeviceInfo-IFA',
  LimitAdTracking = 'DeviceInfo-limitAdTracking',
  BackOfficeCode = 'BackOffice-bo',
  LastHouseholdHasLimits = 'BackOffice-lastHouseholdHasLimits',
  PinRefusals = 'Profile-pinRefusals',
  LogServerAddress = 'LogSharing-logServerAddress',
  StreamingInactivityTimeoutInMinutes = 'InactivityMonitor-streamingInactivityTimeoutInMinutes',
  PaymentMethodId = 'Payment-paymentMethodId',
  PaymentAtBank = 'Payment-atBank',
  PaymentCheckoutDeviceToken = 'Payment-checkoutDeviceToken',
  UidUsageAgreement = 'UserAgreement-uid',
}

/**
 * The device keeps its identity over a sign-out, or each sign-in would use up one of the account's device slots. Nor may
 * a sign-out allow the tracking that a viewer has limited, open what a household has locked, or lose what somebody pays
 * for at a bank while the sign-in expires.
 */
export const KEYS_OF_DEVICE = [
  AsyncStorageKey.UniqueId,
  AsyncStorageKey.LimitAdTracking,
  AsyncStorageKey.LastHouseholdHasLimits,
  AsyncStorageKey.PinRefusals,
  AsyncStorageKey.PaymentAtBank,
  AsyncStorageKey.PaymentCheckoutDeviceToken,
];

export enum CookieName {
  UserLoggedIn = 'userLoggedIn',
  UserName = 'userName',
}
