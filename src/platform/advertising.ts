export interface AdsSdk {
  initialize(isEnabled: boolean): Promise<void>;
}

export interface TagManager {
  initialize(tagId: string): void;
  sendGTMEvent(event: string): void;
}
