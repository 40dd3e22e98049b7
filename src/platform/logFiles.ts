/** One part of a multipart form, whose content is the file at `uri`. */
export interface LogFilePart {
  /** Both the name of the field and that of the file. */
  readonly name: string;
  readonly uri: string;
  readonly type: string;
}

export interface LogFiles {
  getLogPaths(): Promise<readonly string[]>;
  /** Resolves when everything logged so far stands in the files. */
  syncLogFiles(): Promise<void>;
  setLimitPerLogEnabled(isEnabled: boolean): void;
  upload(form: readonly LogFilePart[], address: string): Promise<void>;
  remove(paths: readonly string[]): Promise<void>;
  /** By the share sheet of a phone or tablet. Resolves when that has closed. */
  share(title: string): Promise<void>;
}

/** Serves the log files to the local network. */
export interface LogsShareManager {
  start(paths: readonly string[], port: number, route: string): Promise<{ ipv4Address?: string; ipv6Address?: string }>;
  stop(): Promise<void>;
}
