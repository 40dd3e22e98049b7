import type { MediaObject } from '../../../model/media/MediaObject';
import type { Selection } from '../../../ui/kit/selectors/selection/Selection';

/** A list of media, in whichever form it is drawn. */
export interface CollectionProps<Item extends MediaObject> {
  readonly items: readonly Item[];
  /** Given where there is nothing, and nothing on its way. */
  readonly emptyMessage?: string;
  /** Undefined where the operator's setting decides. */
  readonly showEpisodeTitle?: boolean;
  /** Given while the viewer selects. */
  readonly selection?: Selection<Item>;
  readonly onSelect: (item: Item) => void;
  readonly onPress: (item: Item) => void;
  readonly onItemsNeeded?: (count: number) => void;
  readonly focusOnAppear?: boolean;
  /** The margin on each side. The screen's own without it. */
  readonly inset?: number;
}

export interface CollectionFormProps<Item extends MediaObject> extends CollectionProps<Item> {
  readonly width: number;
  readonly height: number;
}
