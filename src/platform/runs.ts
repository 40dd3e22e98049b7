import type { Unsubscribe } from '../core/EventEmitter';
import { getRandomString } from '../core/random';
import { doNothing } from '../core/stableDefaults';
import { platformServices } from './platformServices';

/** The application may run in several pages at once, and any of them may end without a word. */
export interface Runs {
  /** Of this one. */
  readonly id: string;
  /** The ids of those that haven't ended. */
  fetchLiving(): Promise<ReadonlySet<string>>;
  /** As the page closes there is time for one short text under each name, which says nothing of the viewer. */
  leaveNote(name: string, writeNote: () => string | undefined): Unsubscribe;
  /** What all other runs have left under this name, by their ids. Each note is handed out once. */
  takeNotes(name: string, living: ReadonlySet<string>): ReadonlyMap<string, string>;
}

const ONLY_RUN_ID = getRandomString(12);

/** Where a device runs the application only once at a time. */
export const ONLY_RUN: Runs = {
  id: ONLY_RUN_ID,
  fetchLiving: async () => new Set([ONLY_RUN_ID]),
  leaveNote: () => doNothing,
  takeNotes: () => new Map(),
};

export const loadRuns = async (): Promise<Runs> => (await platformServices.loadRuns?.()) ?? ONLY_RUN;
