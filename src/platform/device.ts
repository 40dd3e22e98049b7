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
  getImageFormatsSupported(): Promise<ImageFormatSupport>;
}
