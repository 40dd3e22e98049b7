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

/** What Amazon's advertisements are chosen by. */
export interface AmazonAdsRequest {
  /** The slot, which goes by the duration. */
  readonly adId: string;
  readonly content: {
    readonly id: string;
    readonly rating: string;
    readonly genres: readonly string[];
    /** Of a programme. */
    readonly channel?: string;
    /** In seconds. */
    readonly duration: number;
  };
}

export interface AmazonAds {
  /** The parameters that the operator's advertising server wants, as the device's library words them. */
  getAds(request: AmazonAdsRequest): Promise<string>;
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
