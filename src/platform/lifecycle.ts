export type ApplicationState = 'active' | 'inactive' | 'background';

export interface ReloadState {
  /** This run began with `restart`, not with a launch. */
  readonly reloaded: boolean;
  /** The profile that the viewer had chosen before that restart, and given its PIN for. */
  readonly selectedProfileId?: string;
}

export interface Lifecycle {
  /** As in a browser on a desktop, where people listen while they look at something else. */
  readonly playsInBackground: boolean;
  getState(): ApplicationState;
  onStateChange(listener: (state: ApplicationState) => void): () => void;
  /** Of a page. What is sent at once still arrives. */
  onClosing?(listener: () => void): () => void;
  /** Rejects while the server that has the scripts is out of reach, whatever the platform says of the network. */
  awaitServer(): Promise<void>;
  /** Loads the scripts anew and starts them from the entry. */
  restart(state: Pick<ReloadState, 'selectedProfileId'>): Promise<void>;
  /** Answers the same record for the whole run. */
  getReloadState(): Promise<ReloadState>;
}

/** Work that the system starts while no screen is shown. Android phones and tablets only. */
export interface HeadlessTasks {
  register(name: string, loadTask: () => () => Promise<void>): void;
}

/** The application's switches in the system settings of Apple devices. */
export interface AppSettingsManager {
  shouldClearCacheOnStart(): Promise<boolean>;
  shouldEnableDeveloperModeOnStart(): Promise<boolean>;
}

/** What only some script engines offer. */
export interface ScriptEngine {
  setInteractionDeadline?(ms: number): void;
  ignoreWarnings?(texts: readonly string[] | 'all'): void;
  collectGarbage?(): void;
  /** Resolves with none where the page may not measure itself, or the device has nowhere to put the profile. */
  loadProfiler?(): Promise<ScriptProfiler | undefined>;
}

export interface ScriptProfiler {
  start(): Promise<void>;
  stopAndSave(): Promise<void>;
}
