export enum CredentialsType {
  Password = 'password',
  QRCode = 'qrCode',
  Redirect = 'redirect',
  AuthenticationCode = 'authenticationCode',
}
