export interface AdsSdk {
  initialize(isEnabled: boolean): Promise<void>;
}

export enum GTMEvent {
  LoginAfterRegistrationSuccessful = 'loginAfterRegistrationSuccessful',
}

export interface TagManager {
  initialize(tagId: string): void;
  sendGTMEvent(event: string): void;
}
