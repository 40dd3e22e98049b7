/** The application may run in several pages at once, and any of them may end without a word. */
export interface Runs {
  /** Of this one. */
  readonly id: string;
  /** The ids of those that haven't ended. */
  fetchLiving(): Promise<ReadonlySet<string>>;
  /** As the page closes there is time for one short text, which says nothing of the viewer. */
  leaveNote(writeNote: () => string | undefined): () => void;
  /** What a run that has ended has left, once. */
  takeNote(id: string): string | undefined;
}
