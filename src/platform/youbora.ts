export interface YouboraAccount {
  readonly accountCode: string;
  readonly appName: string;
  readonly appVersion: string;
  readonly enabled: boolean;
  /** Whoever has signed in. */
  readonly username: string;
}

/** The vendor's library for all that isn't playback. Players report that by themselves. */
export interface Youbora {
  /** A rejection means that there is no library to report to. */
  initialize(account: YouboraAccount): Promise<void>;
  /** After `initialize`, and before any report. */
  startAnalytics(): Promise<void>;
  uninitalize(): Promise<void>;
  reportEvent(
    name: string,
    parameters: Readonly<Record<string, string>>,
    values: Readonly<Record<string, number>>,
  ): void;
  reportNavEvent(route: string): void;
}
