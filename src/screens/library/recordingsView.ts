import type { RecordingObject } from '../../model/recordings/RecordingObject';
import type { Selection } from '../../ui/kit/selectors/selection/Selection';

/** A list of recordings, in whichever form it is drawn. */
export interface RecordingsViewProps {
  readonly recordings: readonly RecordingObject[];
  /** There are none, and none are on their way. */
  readonly isEmpty: boolean;
  /** Episodes go by their own titles there. */
  readonly isInsideFolder?: boolean;
  /** Given while the viewer selects. */
  readonly selection?: Selection<RecordingObject>;
  readonly onSelect: (recording: RecordingObject) => void;
  readonly onPress: (recording: RecordingObject) => void;
  readonly onItemsNeeded?: (count: number) => void;
  readonly focusOnAppear?: boolean;
  /** The margin on each side. The screen's own without it. */
  readonly inset?: number;
}

export interface RecordingsFormProps extends RecordingsViewProps {
  readonly width: number;
  readonly height: number;
}
