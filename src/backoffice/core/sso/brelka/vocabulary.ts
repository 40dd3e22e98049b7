/**
 * Fixes strings that go over the wire: a request type is both the `op` parameter and the XML root
 * name, and status codes are compared as text, so their leading zeros count.
 */
export enum BrelkaRequestType {
  /** Silent, with the persist cookie. */
  LoginPersistUserDeviceRequest = 'LoginPersistUserDeviceRequest',
  AuthenticateUserDeviceRequest = 'AuthenticateUserDeviceRequest',
}

export enum BrelkaStatusCode {
  StatusOk = '0000',
  UserNotExist = '0011',
  BadRequest = '0012',
  SessionExpired = '0016',
  InvalidCredentials = '0027',
  InvalidXMLFormat = '0032',
  ServerBusy = '0033',
  AuthenticationAttemptForValidSession = '0048',
  NoDeviceSlots = '0501',
  NoDeviceSwaps = '0601',
}
