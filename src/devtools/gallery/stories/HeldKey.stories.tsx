import { isMobile } from '../../../platform/flags';
import { View } from '../../../ui/foundation/elements/View';
import { useDataFetcherFactoryFromArray } from '../../../ui/foundation/paging/useDataFetcherFactoryFromArray';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../../ui/kit/buttons/ZorvanButton';
import { FiniteList } from '../../../ui/kit/lists/FiniteList';
import { ZorvanFlatList } from '../../../ui/kit/lists/ZorvanFlatList';
import { defineStories } from '../defineStories';
import { countTo, renderSampleEntry, SampleTile, sampleSlot } from '../SampleTile';
import { Specimen } from '../Specimen';

const NUMBERS = countTo(200);
const ENTRIES = NUMBERS.map((number) => ({ id: `item ${number}` }));

const styles = createStyles({
  grid: { flexDirection: 'row', flexWrap: 'wrap', width: 6 * 300 },
  button: { width: 280, margin: 10 },
  list: { flex: 1, width: sampleSlot.width },
});

const getItemLayout = () => sampleSlot;
const renderTile = ({ item }: { readonly item: number }) => <SampleTile name={`item ${item}`} />;

function Grid() {
  return (
    <View style={styles.grid}>
      {countTo(60).map((number) => (
        <ZorvanButton key={number} text={`item ${number}`} style={styles.button} />
      ))}
    </View>
  );
}

function Finite() {
  return (
    <FiniteList
      focusOnAppear
      style={styles.list}
      dataFetcherFactory={useDataFetcherFactoryFromArray(ENTRIES)}
      itemsPerPage={ENTRIES.length}
      getItemLayout={getItemLayout}
      renderItem={renderSampleEntry}
    />
  );
}

function Flat() {
  return <ZorvanFlatList style={styles.list} data={NUMBERS} renderItem={renderTile} />;
}

/** What the bench holds an arrow key on. */
export default defineStories({
  component: ({ Content }: { readonly Content: typeof Grid }) =>
    isMobile ? <Specimen label="For big screens only">{null}</Specimen> : <Content />,
  args: { Content: Grid },
  stories: { Grid: {}, FiniteList: { Content: Finite }, FlatList: { Content: Flat } },
});
