/*
 * Mixes rows of different shapes in one list: channels with row actions, buttons, and films that
 * end in an entry of another kind. The film rows come from useMediaRows and pass through
 * withShowAll before they join the sample rows. Mobile shows the list as a SwimlaneStack, other
 * platforms as a Wall that also takes the screen size.
 */
import { isMobile } from '../../../platform/flags';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import type { Swimlane } from '../../../screens/browse/data/Swimlane';
import { SwimlaneItemType } from '../../../screens/browse/data/Swimlane';
import type { MediaRow } from '../../../screens/browse/tiles/useMediaRows';
import { useMediaRows } from '../../../screens/browse/tiles/useMediaRows';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import type { Row } from '../../../ui/kit/rows/Row';
import { SwimlaneStack } from '../../../ui/kit/rows/SwimlaneStack';
import { Wall } from '../../../ui/kit/rows/Wall';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { countTo } from '../SampleTile';
import { sampleFilm } from '../sampleFilm';
import { createSampleRow, SampleItem } from '../sampleRow';

const { buttons } = dimensions;

const FILMS: Swimlane = {
  id: 'films',
  title: 'Films',
  itemType: SwimlaneItemType.Vertical,
  isOnNow: false,
  items: countTo(12).map((number) => sampleFilm(`Film ${number}`)),
};

/** The same row with an entry of another kind at its end. */
function withShowAll(row: MediaRow): Row {
  // This string is both the extra item and the mark by which it is recognised.
  const showAll = 'Show all';
  const { itemWidth, frameSize } = row;
  // Whatever is not the mark counts as media, so the row's own items must never equal that string.
  const isMedia = (item: unknown): item is MediaRow['items'][number] => item !== showAll;
  return {
    ...row,
    items: [...row.items, showAll],
    // Media items keep the renderer of their row. The extra one comes last, so after 12 films it
    // gets index 12, and it borrows the row's item width and frame size.
    renderItem: (item, index) =>
      isMedia(item) ? (
        row.renderItem(item, index)
      ) : (
        <SampleItem key={index} name={showAll} index={index} itemWidth={itemWidth} frameSize={frameSize} />
      ),
    // Identity works for media and the string alike, but an item recreated with equal content
    // counts as a different one.
    isSameItem: (item, other) => item === other,
    onPress: (item) => (isMedia(item) ? row.onPress(item) : logPress(showAll)),
  };
}

/**
 * Declared below withShowAll, which is fine because it is read only when an item is pressed, long
 * after the module has loaded.
 */
const logPress = (name: string) => action('onPress')(name);
const onFilmPress = ({ id }: { readonly id: string }) => logPress(id);

function Rows() {
  const { size } = useScreenInfo();
  const films = useMediaRows(
    useLazyValue(() => [FILMS]),
    onFilmPress,
  );
  const rows = useLazyValue(() => [
    {
      ...createSampleRow('Channel', { width: 160, height: 160 }, 40, 'Channels'),
      actions: ['Show all', 'Edit'].map((label) => ({ name: label, label, onPress: () => logPress(label) })),
    },
    createSampleRow('Button', { width: 280, height: buttons.small }, 4),
    ...films.map(withShowAll),
  ]);
  // The theme hook sits outside the platform choice, so it runs on every render as React requires.
  return (
    <div style={useBrowseTheme()}>{isMobile ? <SwimlaneStack rows={rows} /> : <Wall rows={rows} {...size} />}</div>
  );
}

export default defineStories({ component: Rows, args: {}, stories: { Mixed: {} } });
