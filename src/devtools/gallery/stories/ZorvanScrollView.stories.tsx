/*
 * Shows horizontal rows inside a vertical page, to try how scrolling and focus work when one
 * scroller lies in another. The page takes the height left between the two fixed tiles, which stay
 * in view because they are outside it.
 */
import { View } from '../../../ui/foundation/elements/View';
import { defaultStyles } from '../../../ui/foundation/theme/createStyles';
import type { ZorvanScrollViewProps } from '../../../ui/kit/lists/ZorvanScrollView';
import { ZorvanScrollView, ZorvanVerticalScrollView } from '../../../ui/kit/lists/ZorvanScrollView';
import { defineStories } from '../defineStories';
import { countTo, SampleTile } from '../SampleTile';
import { Specimen } from '../Specimen';

/** Rows that scroll in a page that scrolls, between two elements that stay. */
function Rows(rowProps: ZorvanScrollViewProps) {
  // Ten rows of fourteen tiles, named by row and column: 3.7 is column 7 of row 3. The args are
  // spread into the rows only, so paging and the rest never reach the page around them.
  return (
    <View style={defaultStyles.flex1}>
      <SampleTile name="above" />
      <ZorvanVerticalScrollView testID="page" style={defaultStyles.flex1}>
        {countTo(10).map((row) => (
          <Specimen key={row} label={`row ${row}`}>
            <ZorvanScrollView horizontal testID={`row ${row}`} {...rowProps}>
              {countTo(14).map((column) => (
                <SampleTile key={column} name={`${row}.${column}`} />
              ))}
            </ZorvanScrollView>
          </Specimen>
        ))}
      </ZorvanVerticalScrollView>
      <SampleTile name="below" />
    </View>
  );
}

export default defineStories({
  component: Rows,
  args: { showsHorizontalScrollIndicator: false, fixedFocusBehaviour: false, pagingEnabled: false },
  stories: {
    Default: {},
    FixedFocus: { fixedFocusBehaviour: true },
    Paging: { pagingEnabled: true, showsHorizontalScrollIndicator: true },
  },
});
