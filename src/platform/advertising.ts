export interface AdsSdk {
  initialize(isEnabled: boolean): Promise<void>;
}

export enum GTMEvent {
  Navigation = 'navigation',
  LoginAfterRegistrationSuccessful = 'loginAfterRegistrationSuccessful',
}

export interface TagManager {
  initialize(tagId: string): void;
  sendGTMEvent(event: string, parameters?: object): void;
}
