/**
 * Holds the fixed texts under which values are kept on the device, apart from the names that the
 * code uses for them. Renaming a member is harmless, but changing its text leaves a value that was
 * stored under the old one unread. Two members must not share a text, or they would overwrite each
 * other.
 */
export enum AsyncStorageKey {
  UniqueId = 'DeviceInfo-uniqueId',
  AdsUniqueId = 'DeviceInfo-adsUniqueId',
  IFA = 'DeviceInfo-IFA',
  LimitAdTracking = 'DeviceInfo-limitAdTracking',
  BackOfficeCode = 'BackOffice-bo',
  LastHouseholdHasLimits = 'BackOffice-lastHouseholdHasLimits',
  PinRefusals = 'Profile-pinRefusals',
  LatestProfileChanges = 'latestProfileChanges',
  LogServerAddress = 'LogSharing-logServerAddress',
  StreamingInactivityTimeoutInMinutes = 'InactivityMonitor-streamingInactivityTimeoutInMinutes',
  PaymentMethodId = 'Payment-paymentMethodId',
  PaymentAtBank = 'Payment-atBank',
  PaymentCheckoutDeviceToken = 'Payment-checkoutDeviceToken',
  UidUsageAgreement = 'UserAgreement-uid',
}

export enum CookieName {
  UserLoggedIn = 'userLoggedIn',
  UserName = 'userName',
}
