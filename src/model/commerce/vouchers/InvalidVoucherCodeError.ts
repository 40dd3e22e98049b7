/** A code exists but can't be used here. The message is for the log: the viewer gets one text for all reasons. */
export class InvalidVoucherCodeError extends Error {
  override readonly name = 'InvalidVoucherCodeError';
}
