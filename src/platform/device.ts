export interface DeviceDescription {
  /** Stays the same over restarts and sign-outs. */
  getUniqueId(): Promise<string>;
  getManufacturer(): Promise<string>;
  getDeviceName(): Promise<string>;
  getBundleId(): Promise<string>;
  getIpAddress(): Promise<string>;
  getModel(): string;
  getSystemName(): string;
  getSystemVersion(): string;
  /** Android only. */
  getApiLevel(): number | undefined;
  /** Language codes such as "he", the most wanted first. */
  getPreferredLanguages(): readonly string[];
}

export interface ImageFormatSupport {
  readonly webp: boolean;
  readonly avif: boolean;
}

export interface Display {
  /** Device pixels for each layout unit. */
  getPixelRatio(): number;
  /** In layout units. */
  getScreenSize(): { readonly width: number; readonly height: number };
  /** Loads a picture into the device's cache. Rejects when it can't be shown. */
  prefetchImage(url: string): Promise<void>;
  getImageFormatsSupported(): Promise<ImageFormatSupport>;
  /**
   * From the next start on it is drawn before any script has come, with a spinner of that colour. Without an address
   * there is none.
   */
  keepLoadingPicture?(url?: string, spinnerColor?: string): void;
}
