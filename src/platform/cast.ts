export interface CastSender {
  isChromecastSupported(): boolean;
  /** Ends what plays on the receiver. */
  stop(): Promise<void>;
  teardown(): Promise<void>;
}
