export enum SSOLocationEvent {
  /** Follows every fetch, also a failed one and one that brought the same code. */
  CountryCodeChanged = 'countryCodeChanged',
}

export type SSOLocationEvents = Record<SSOLocationEvent, []>;
