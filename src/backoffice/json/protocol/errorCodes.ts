// The `errorCode`s of the back office's error answers. Those of a ticket are `Vrx8TicketRefusal`.

export enum Vrx8ErrorCode {
  AdyenException = 'AdyenException',
  DeviceRemovalLimitExceededException = 'DeviceRemovalLimitExceededException',
  MaxActiveProfiles = 'MaxActiveProfiles',
  OrderForAlreadyPurchasedSubscription = 'OrderForAlreadyPurchasedSubscription',
  TokenInvalid = 'TokenInvalid',
  VerificationCodeInvalid = 'VerificationCodeInvalid',
}

/** Not an `errorCode`: it stands in the `status` member of a 403 answer, as a number or as a text. */
export enum DownloadLimitCode {
  DownloadDevicesLimit = 101403,
  DownloadDeviceAndProviderLimit = 102403,
  DownloadDeviceLimit = 103403,
  DownloadTitleLimit = 104403,
}

export enum ActivationAccountErrors {
  AccountActivationTokenInvalid = 'ConfirmationCodeInvalid',
  AccountAlreadyConfirmed = 'AccountAlreadyConfirmed',
  AccountDoesntExist = 'AccountDoesntExist',
  ConfirmationCodeExpired = 'ConfirmationCodeExpired',
}

export enum SubscriptionChangeErrors {
  UpgradeError = 'UpgradeError',
  TimeoutError = 'TimeoutBetweenProrationAndUpgrade',
  GeneralBadRequestError = 'GeneralBadRequestError',
}

export enum RemovePaymentMethodsErrors {
  ActiveSubscription = 'ActiveSubscriptionModificationException',
}

export enum VoucherApplyErrors {
  VoucherAlreadyRedeemed = 'VoucherAlreadyRedeemed',
  VoucherBanned = 'VoucherBanned',
  VoucherCanceled = 'VoucherCanceled',
  VoucherNotApplicableForProduct = 'VoucherNotApplicableForProduct',
  VoucherWrongCurrency = 'VoucherWrongCurrency',
  VoucherWrongPaymentMethod = 'VoucherWrongPaymentMethod',
  VoucherAssignedToDifferentAccount = 'VoucherAssignedToDifferentAccount',
  VoucherNotActive = 'VoucherNotActive',
  VoucherCampaignNotActive = 'VoucherCampaignNotActive',
  VoucherNotAvailable = 'VoucherNotAvailable',
  VoucherNotFound = 'VoucherNotFound',
}
