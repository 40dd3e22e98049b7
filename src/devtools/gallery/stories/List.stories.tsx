/*
 * Shows a vertical list of episodes with season headings, uneven heights and loading in pages. The
 * list reports how many items it needs, `Episodes` keeps the highest number and lengthens `items`
 * by whole pages. The list learns the heights from callbacks, so these must agree with what
 * `renderItem` and `getHeading` draw.
 */
import { useCallback, useState } from 'react';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { dimensions } from '../../../ui/foundation/dimensions';
import { size } from '../../../ui/foundation/scales';
import { List } from '../../../ui/kit/rows/List';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { countTo } from '../SampleTile';
import { SampleItem } from '../sampleRow';

const PAGE_SIZE = 10;
/**
 * Eight episodes to a season: number 8 becomes "S2 E1" and number 15 "S2 E8".
 */
const EPISODES = countTo(60).map((number) => ({ name: `S${1 + Math.floor(number / 8)} E${1 + (number % 8)}`, number }));
type Episode = (typeof EPISODES)[number];

const LIST_WIDTH = size(900, 390, 600);
const INSET = dimensions.margins.xLarge;
const ITEM_HEIGHT = size(160, 88);
const HEADING_HEIGHT = size(72, 48);

/**
 * Just the first episode of a season has a heading, so number 16 gives "Season 3". The `height`
 * returned has to match that of the element.
 */
const getHeading = ({ number }: Episode) =>
  number % 8 === 0
    ? {
        element: <div style={{ height: HEADING_HEIGHT, margin: '0 var(--inset)' }}>Season {1 + number / 8}</div>,
        height: HEADING_HEIGHT,
      }
    : undefined;

/**
 * Every third number is half as tall again. The same rule stands in `getItemHeight` below; change
 * both, or tiles and their places no longer fit.
 */
const renderItem = ({ name, number }: Episode) => {
  const frameSize = { width: LIST_WIDTH - 2 * INSET, height: number % 3 ? ITEM_HEIGHT : 1.5 * ITEM_HEIGHT };
  return <SampleItem key={name} name={name} index={0} itemWidth={0} frameSize={frameSize} />;
};

/** Of episodes that come in pages, with headings and in several heights. */
function Episodes({ selectedIndex }: { readonly selectedIndex?: number }) {
  // Starts a page beyond the selected item, so that it is there at once: index 20 needs 30 items.
  const [neededCount, setNeededCount] = useState(PAGE_SIZE + (selectedIndex ?? 0));
  const need = useCallback((count: number) => setNeededCount((former) => Math.max(former, count)), []);
  const [items, setItems] = useState<readonly Episode[]>([]);
  // Rounds up to whole pages: a need of 31 loads 40, and never more than there are episodes.
  const wantedCount = Math.min(EPISODES.length, Math.ceil(neededCount / PAGE_SIZE) * PAGE_SIZE);
  // Setting state while rendering makes React render again at once, before the list sees the short
  // array. It ends there, as the length then equals `wantedCount`. Keeping the slice in state
  // gives the list the same array until it grows, and the episodes in it are the same objects, as
  // `Object.is` needs.
  if (wantedCount > items.length) setItems(EPISODES.slice(0, wantedCount));
  return (
    <div style={{ ...useBrowseTheme(), display: 'flex', flex: 1, minHeight: 0, color: 'var(--text)' }}>
      <List
        items={items}
        selectedIndex={selectedIndex}
        centredIndex={selectedIndex}
        width={LIST_WIDTH}
        inset={INSET}
        focusOnAppear
        getItemHeight={(episode) => (episode && episode.number % 3 === 0 ? 1.5 * ITEM_HEIGHT : ITEM_HEIGHT)}
        getHeading={getHeading}
        renderItem={renderItem}
        isSameItem={Object.is}
        onItemsNeeded={need}
        onPress={logPress}
      />
    </div>
  );
}

const logPress = ({ name }: Episode) => action('onPress')(name);

export default defineStories<{ selectedIndex?: number }>({
  component: Episodes,
  args: {},
  stories: { Default: {}, 'Selected late': { selectedIndex: 20 } },
});
