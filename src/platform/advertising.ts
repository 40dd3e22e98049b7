export interface BannerAdReports {
  onAdLoaded(): void;
  onAdOpened(): void;
  onAdFailedToLoad(): void;
  onAdClosed(): void;
}

export interface AdsSdk {
  initialize(isEnabled: boolean): Promise<void>;
  /** Loads an advertisement into the element. Answers the function that removes it. */
  showBanner(
    container: HTMLElement,
    banner: { readonly unitId: string; readonly size: string },
    reports: BannerAdReports,
  ): () => void;
}

export enum GTMEvent {
  Navigation = 'navigation',
  LoginAfterRegistrationSuccessful = 'loginAfterRegistrationSuccessful',
  /** With the operator's prefix, as all steps of the registration. */
  SelectPackage = 'selectPackage',
  /** With the same prefix: a package was chosen, and is about to be paid for. */
  Payment = 'payment',
  PaymentSuccessful = 'paymentSuccessful',
  RegistrationComplete = 'registrationComplete',
  RegistrationFailed = 'registrationFailed',
}

export interface TagManager {
  initialize(tagId: string): void;
  sendGTMEvent(event: string, parameters?: object): void;
}
