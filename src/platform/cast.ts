export interface CastSender {
  teardown(): Promise<void>;
}
