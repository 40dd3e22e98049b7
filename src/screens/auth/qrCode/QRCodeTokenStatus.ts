export enum QRCodeTokenStatus {
  InitializeStarted = 'initializeStarted',
  InitializeFinished = 'initializeFinished',
  InitializeFailed = 'initializeFailed',
  RefreshStarted = 'refreshStarted',
  RefreshFinished = 'refreshFinished',
  RefreshFailed = 'refreshFailed',
  Expired = 'expired',
}
