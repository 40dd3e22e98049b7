export interface CastSender {
  isChromecastSupported(): boolean;
  teardown(): Promise<void>;
}
