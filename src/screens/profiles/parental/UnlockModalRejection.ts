export enum UnlockModalRejectionReason {
  /** By the viewer. */
  Close = 0,
  /** By whoever had asked. */
  Cancel = 1,
  /** There is no profile whose PIN could be asked. */
  Error = 2,
}

/** With which every request for a PIN rejects: nothing has failed, but nothing is open either. */
export class UnlockModalRejection {
  constructor(readonly reason: UnlockModalRejectionReason) {}
}

/** The viewer, or whoever had asked, has turned back: there is nothing to tell. */
export function wasUnlockModalAborted(error: unknown): boolean {
  return error instanceof UnlockModalRejection && error.reason !== UnlockModalRejectionReason.Error;
}

export function wasUnlockModalCanceled(error: unknown): boolean {
  return error instanceof UnlockModalRejection && error.reason === UnlockModalRejectionReason.Cancel;
}
