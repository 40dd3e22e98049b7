import type { MediaObject } from '../../../model/media/MediaObject';
import type { Size } from '../../../model/pictures/Picture';
import type { LinesView } from '../../../ui/kit/rows/Lines';
import type { Selection } from '../../../ui/kit/selectors/selection/Selection';
import type { MediaTileProps } from '../tiles/mediaTileProps';
import type { ListNoticeContent } from './ListNotice';

/** What a list says of all its tiles. */
export type TileLook = Pick<MediaTileProps, 'showEpisodeTitle' | 'hideProgress' | 'isOnNow' | 'revision' | 'hide'>;

interface ListProps<Item extends MediaObject>
  extends Pick<
    LinesView,
    'header' | 'hasMore' | 'inset' | 'focusOnAppear' | 'onItemsNeeded' | 'onFocusMove' | 'onHover'
  > {
  readonly items: readonly Item[];
  onPress(item: Item): void;
  /** Needed where the viewer can select. */
  onSelect?(item: Item): void;
  /** Tells whoever plays an item from here where the viewer has found it. */
  readonly contentLocation: string;
  /** In rows, what can be watched plays by a button on its picture. */
  readonly hasPlayButtons?: boolean;
  /** In rows each item has a menu of what else can be done with it. */
  readonly hasMoreActions?: boolean;
}

/** A list of media, in whichever form it is drawn. The same list in another order wants another `key`. */
export interface CollectionProps<Item extends MediaObject> extends TileLook, ListProps<Item> {
  /** Given where there is nothing, and nothing on its way. */
  readonly emptyNotice?: ListNoticeContent;
  /** Given while the viewer selects. */
  readonly selection?: Selection<Item>;
  /** Tablets show it as big screens do, because the viewer goes by the pictures. */
  readonly isForBrowsing?: boolean;
}

export interface CollectionFormProps extends Size, ListProps<MediaObject> {
  readonly isSelecting: boolean;
  /** The same record until something in it changes. */
  readonly look: TileLook;
}
