import type { ReactNode } from 'react';
import type { Sorting } from '../../model/catalog/sorting';
import type { PVRQuota, RecordingsFilter, SortRecordingsBy } from '../../model/recordings/recordingTypes';
import type { SectionSelection } from './LibraryFramePiccolo';
import type { LibrarySection } from './LibrarySection';

/** What the library gives to its form for big screens, and to that for touch. */
export interface LibraryView extends SectionSelection {
  readonly section: LibrarySection;
  readonly changeSection: (section: LibrarySection) => void;
  readonly sorting?: Sorting<SortRecordingsBy>;
  readonly changeSorting: (sorting?: Sorting<SortRecordingsBy>) => void;
  readonly filter: RecordingsFilter;
  readonly changeFilter: (filter: RecordingsFilter) => void;
  readonly quota: PVRQuota;
  readonly onScreenFocused: () => void;
  readonly onScreenBlurred: () => void;
  readonly isDeleting: boolean;
  readonly closeSelection: () => void;
  /** Fills the room that is left. */
  readonly recordings: ReactNode;
}
