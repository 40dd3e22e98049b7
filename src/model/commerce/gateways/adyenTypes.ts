import type { ProviderData } from '../paymentTypes';

// Unless it says otherwise, the values of each enumeration are the provider's.

export enum AdyenPaymentMethodType {
  ApplePay = 'applepay',
  BoletoBancario = 'boletobancario',
  Card = 'scheme',
  GooglePay = 'paywithgoogle',
  PayPal = 'paypal',
  Pix = 'pix',
}

export enum AdyenCardBrand {
  Maestro = 'maestro',
}

export enum AdyenPaymentResultCode {
  AuthenticationFinished = 'AuthenticationFinished',
  AuthenticationNotRequired = 'AuthenticationNotRequired',
  Authorised = 'Authorised',
  Cancelled = 'Cancelled',
  ChallengeShopper = 'ChallengeShopper',
  Error = 'Error',
  IdentifyShopper = 'IdentifyShopper',
  Pending = 'Pending',
  PresentToShopper = 'PresentToShopper',
  Received = 'Received',
  RedirectShopper = 'RedirectShopper',
  Refused = 'Refused',
}

export enum AdyenRefusalReasonCode {
  Refused = '2',
  Referral = '3',
  AcquirerError = '4',
  BlockedCard = '5',
  ExpiredCard = '6',
  InvalidAmount = '7',
  InvalidCardNumber = '8',
  IssuerUnavailable = '9',
  NotSupported = '10',
  ThreeDNotAuthenticated = '11',
  NotEnoughBalance = '12',
  AcquirerFraud = '14',
  Cancelled = '15',
  ShopperCancelled = '16',
  InvalidPin = '17',
  PinTriesExceeded = '18',
  PinValidationNotPossible = '19',
  Fraud = '20',
  NotSubmitted = '21',
  FraudCancelled = '22',
  TransactionNotPermitted = '23',
  CVCDeclined = '24',
  RestrictedCard = '25',
  RevocationOfAuth = '26',
  DeclinedNonGeneric = '27',
  WithdrawalAmountExceeded = '28',
  WithdrawalCountExceeded = '29',
  IssuerSuspectedFraud = '31',
  AVSDeclined = '32',
  CardRequiresOnlinePin = '33',
  NoCheckingAccountAvailableOnCard = '34',
  NoSavingsAccountAvailableOnCard = '35',
  MobilePinRequired = '36',
  ContactlessFallback = '37',
  AuthenticationRequired = '38',
  RReqNotReceivedFromDS = '39',
}

/** What the back office finds wrong with the shopper's input. The values are the back office's. */
export enum AdyenErrorCode {
  InvalidBillingAddress = 'InvalidBillingAddress',
  InvalidSocialSecurityNumber = 'InvalidSocialSecurityNumber',
}

export interface AdyenPaymentMethod {
  /** An `AdyenPaymentMethodType`, or one that this client doesn't offer. */
  readonly type: string;
  readonly brands?: readonly string[];
}

export interface AdyenStoredPaymentMethod {
  readonly id: string;
  readonly type: string;
  readonly brand?: string;
}

/** How to reach the provider, and what its form may offer for a payment. */
export interface AdyenConfiguration {
  readonly clientKey: string;
  /** "test", "live", "live-us" and so on, or the address of a provider that the form doesn't know. */
  readonly environment: string;
  /** An ISO 3166 code of two letters. */
  readonly countryCode: string;
  readonly paymentMethods: readonly AdyenPaymentMethod[];
  readonly storedPaymentMethods: readonly AdyenStoredPaymentMethod[];
}

export interface AdyenStoredPaymentMethodFilter {
  readonly storedPaymentMethodId: string;
}

export interface AdyenCardBrandFilter {
  readonly cardBrand: string;
}

export interface AdyenPaymentMethodTypesFilter {
  readonly paymentMethodTypes: readonly AdyenPaymentMethodType[];
}

export type AdyenPaymentMethodFilter =
  AdyenStoredPaymentMethodFilter | AdyenCardBrandFilter | AdyenPaymentMethodTypesFilter;

/** What the shopper has entered in the provider's form. */
export interface AdyenStateData extends ProviderData {
  readonly paymentMethod: ProviderData & { readonly type: string };
}

export interface AdyenPaymentResponse {
  readonly resultCode: AdyenPaymentResultCode;
  /** An `AdyenRefusalReasonCode`, or a newer one. */
  readonly refusalReasonCode?: string;
  /** What the provider's form must do next. */
  readonly action?: ProviderData;
}

/** What the provider's form has learnt from the bank or the shopper, for the back office to confirm. */
export interface AdyenDetails {
  readonly details: ProviderData;
  readonly paymentData?: string;
}
