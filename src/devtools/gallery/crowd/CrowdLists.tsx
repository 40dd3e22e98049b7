/*
 * Draws a row, a flat list and a finite list of numbered samples, all thinned by the same rule: a
 * number whose fate is 'gone' is left out. The flat list takes the surviving numbers directly,
 * while the finite list fetches them as delayed pages. Both lists share one array of survivors, so
 * an upheaval changes them together.
 */
import { useCallback, useMemo } from 'react';
import { createAsyncIteratorFromArray, mapPages } from '../../../core/pages';
import { delay } from '../../../core/timers';
import { View } from '../../../ui/foundation/elements/View';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { FiniteList } from '../../../ui/kit/lists/FiniteList';
import { ZorvanFlatList } from '../../../ui/kit/lists/ZorvanFlatList';
import { ZorvanScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import { countTo, renderSampleEntry, SampleTile, sampleSlot } from '../SampleTile';
import { Kind } from './Kind';
import type { FateOf } from './useUpheavals';

const PAGE_DELAY_MS = 20;

/**
 * Kind applies its own margin before the style it is given, so marginHorizontal: 0 lets the finite
 * list use the full width of its column.
 */
const styles = createStyles({ column: { width: sampleSlot.width }, filling: { flex: 1, marginHorizontal: 0 } });

const getItemLayout = () => sampleSlot;
const renderTile = ({ item }: { readonly item: number }) => <SampleTile name={`item ${item}`} />;

function useSurvivors(count: number, fateOf: FateOf): number[] {
  return useMemo(() => countTo(count).filter((number) => fateOf(number) !== 'gone'), [count, fateOf]);
}

export function CrowdRow({ fateOf }: { readonly fateOf: FateOf }) {
  return (
    <Kind name="row">
      <ZorvanScrollView horizontal>
        {useSurvivors(10, fateOf).map((number) => (
          <SampleTile key={number} name={`tile ${number}`} />
        ))}
      </ZorvanScrollView>
    </Kind>
  );
}

export function CrowdLists({ fateOf }: { readonly fateOf: FateOf }) {
  // Thing 31 stands for the finite list itself, outside the numbers used for entries.
  const numbers = useSurvivors(30, fateOf);
  // The factory changes only when the survivors do, which hands the finite list a new source after
  // an upheaval and the same one on other renders.
  const fetchEntries = useCallback(() => {
    const entries = numbers.map((number) => ({ id: `entry ${number}` }));
    return mapPages(createAsyncIteratorFromArray(entries, 8), (page) => delay(PAGE_DELAY_MS).then(() => page));
  }, [numbers]);
  return (
    <>
      <Kind name="flat list" style={styles.column}>
        <ZorvanFlatList style={defaultStyles.flex1} data={numbers} keyExtractor={String} renderItem={renderTile} />
      </Kind>
      <View style={styles.column}>
        <Kind name="finite list" fate={fateOf(31)} style={styles.filling}>
          <FiniteList
            style={defaultStyles.flex1}
            dataFetcherFactory={fetchEntries}
            dataRefreshDebounceDelay={PAGE_DELAY_MS}
            itemsPerPage={8}
            getItemLayout={getItemLayout}
            renderItem={renderSampleEntry}
            renderPlaceholder={renderSampleEntry}
          />
        </Kind>
      </View>
    </>
  );
}
