export enum QRCodeTokenStatus {
  InitializeStarted = 'initializeStarted',
  InitializeFinished = 'initializeFinished',
  InitializeFailed = 'initializeFailed',
  RefreshStarted = 'refreshStarted',
  RefreshFinished = 'refreshFinished',
  RefreshFailed = 'refreshFailed',
  Expired = 'expired',
}

/** The viewer can approve the code that is shown. */
export function isFresh(status: QRCodeTokenStatus): boolean {
  return status === QRCodeTokenStatus.InitializeFinished || status === QRCodeTokenStatus.RefreshFinished;
}
