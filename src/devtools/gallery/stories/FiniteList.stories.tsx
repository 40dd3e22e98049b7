/*
 * Exercises the finite list in two arrangements: a season list linked to an episode list, and a
 * horizontal carousel of profiles. In the linked pair the season number is the shared state;
 * pressing a season or focusing an episode sets it, and both lists mark the entries that match.
 * Episodes arrive in delayed pages, which brings the placeholders into view, while seasons and
 * profiles come from plain arrays.
 */
import { useCallback, useState } from 'react';
import { createAsyncIteratorFromArray, mapPages } from '../../../core/pages';
import { isMobile } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useDataFetcherFactoryFromArray } from '../../../ui/foundation/paging/useDataFetcherFactoryFromArray';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { builtInPalette } from '../../../ui/foundation/theme/palette';
import { FiniteList, ListMode, ScrollMode } from '../../../ui/kit/lists/FiniteList';
import type { ItemInfo, PlaceholderInfo } from '../../../ui/kit/lists/finite/finiteListProps';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Specimen } from '../Specimen';

interface Entry {
  readonly id: string;
  /**
   * Headings carry no season, so they never match a selected season number.
   */
  readonly season?: number;
  readonly isSeparator?: boolean;
}

/**
 * The season column is 640 high, which fits exactly eight rows of 80.
 */
const styles = createStyles({
  columns: { flex: 1, flexDirection: 'row', justifyContent: 'space-around', alignItems: 'center' },
  seasons: { width: 300, height: 8 * 80 },
  episodes: { width: 900, height: 960 },
  carousel: { width: 1500, height: 300 },
  tile: { flex: 1, margin: 8, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  filled: { backgroundColor: '#fff2' },
  selected: { borderWidth: 3, borderColor: '#fff8' },
  focused: { backgroundColor: builtInPalette.icons, borderWidth: 6, borderColor: builtInPalette.base1 },
});

/** Beside the list, where they cover none of its labels. */
const arrowsOutside = -dimensions.buttons.small;

/**
 * Counts from one: `count(3)` gives 1, 2, 3.
 */
const count = (length: number) => Array.from({ length }, (_, index) => index + 1);
const profiles = count(7).map((number) => ({ id: `Profile ${number}` }));
const seasons = count(12).map((season) => ({ id: `Season ${season}`, season }));
/**
 * Each season adds a heading and four episodes, so 12 seasons make 60 entries.
 */
const episodes = seasons.flatMap(({ id, season }): Entry[] => [
  { id, isSeparator: true },
  ...count(4).map((number) => ({ id: `S${season} E${number}`, season })),
]);

/**
 * A page of five holds exactly one season with its heading. `setTimeout` passes `page` on to
 * `resolve`, so the same entries arrive 40 ms later.
 */
const fetchEpisodes = () =>
  mapPages(
    createAsyncIteratorFromArray(episodes, 5),
    (page) => new Promise<Entry[]>((resolve) => setTimeout(resolve, 40, page)),
  );
/**
 * The entry may be undefined, in which case the episode height of 200 applies. Headings take 80,
 * so a whole season is 80 + 4 × 200 = 880 high. The sizes must agree with what the list is told
 * here, since tiles stretch to fill their slot.
 */
const getEpisodeLayout = (entry?: Entry) => ({ width: 900, height: entry?.isSeparator ? 80 : 200 });
const getSeasonLayout = () => ({ width: 300, height: 80 });
const getProfileLayout = () => ({ width: 300, height: 300 });
const isEpisode = ({ isSeparator }: Entry) => !isSeparator;
const isThirdProfile = ({ id }: Entry) => id === 'Profile 3';
const logPress = ({ id }: Entry) => action('onPress')(id);

/**
 * Focus styles come last, so they win over the selected border and the filled background when a
 * tile is both.
 */
const renderItem = ({ item, focused, selected }: ItemInfo<Entry>) => (
  <View style={[styles.tile, isEpisode(item) && styles.filled, selected && styles.selected, focused && styles.focused]}>
    <ZorvanText>{item.id}</ZorvanText>
  </View>
);
const renderPlaceholder = ({ focused }: PlaceholderInfo) => (
  <View style={[styles.tile, focused ? styles.focused : styles.filled]} />
);

function Series() {
  // Undefined is allowed because `Entry.season` is optional, though the entries passed to the
  // setter normally have one: headings cannot be focused.
  const [season, setSeason] = useState<number | undefined>(1);
  // Memoised on `season`, so the predicate changes identity exactly when the selection does.
  const isItemSelected = useCallback((entry: Entry) => entry.season === season, [season]);
  const navigationArrowsInsets = { top: arrowsOutside, bottom: arrowsOutside };
  const shared = { renderItem, isItemSelected, showNavigationArrows: true, navigationArrowsInsets };
  return (
    <>
      <FiniteList<Entry>
        {...shared}
        debugName="seasons"
        style={styles.seasons}
        dataFetcherFactory={useDataFetcherFactoryFromArray(seasons)}
        getItemLayout={getSeasonLayout}
        scrollMode={ScrollMode.Page}
        fixedFocusPosition={80}
        onPress={(entry) => setSeason(entry.season)}
      />
      <FiniteList
        {...shared}
        debugName="episodes"
        style={styles.episodes}
        focusOnAppear
        focusPriority={1}
        dataFetcherFactory={fetchEpisodes}
        itemsPerPage={5}
        getItemLayout={getEpisodeLayout}
        isItemFocusable={isEpisode}
        fixedFocusPosition={400}
        renderPlaceholder={renderPlaceholder}
        onFocusChange={(entry) => setSeason(entry.season)}
        onPress={logPress}
        onPerpendicularNavigation={({ id }, direction) => action('across')(id, direction)}
      />
    </>
  );
}

/**
 * Selection is fixed on the third profile, so moving the focus shows the selected and focused
 * looks apart and together.
 */
function Carousel() {
  return (
    <FiniteList
      horizontal
      focusOnAppear
      showNavigationArrows
      navigationArrowsInsets={{ left: arrowsOutside, right: arrowsOutside }}
      style={styles.carousel}
      listMode={ListMode.Carousel}
      dataFetcherFactory={useDataFetcherFactoryFromArray(profiles)}
      getItemLayout={getProfileLayout}
      isItemSelected={isThirdProfile}
      renderItem={renderItem}
      onPress={logPress}
    />
  );
}

function Lists({ isCarousel }: { readonly isCarousel: boolean }) {
  // Returning early is fine for hooks, because they live in `Series` and `Carousel`, which are not
  // mounted on mobile.
  if (isMobile) return <Specimen label="For big screens only">{null}</Specimen>;
  return <View style={styles.columns}>{isCarousel ? <Carousel /> : <Series />}</View>;
}

export default defineStories({
  component: Lists,
  args: { isCarousel: false },
  stories: { Series: {}, Carousel: { isCarousel: true } },
});
