/**
 * The one event of developer mode, which carries no arguments.
 */
export enum DeveloperModeEvent {
  Change = 'change',
}

export type DeveloperModeEvents = Record<DeveloperModeEvent, []>;
