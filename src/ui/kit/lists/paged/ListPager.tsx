/*
 * Draws a centred row of dots that may wrap, one for each page that `getPages` counts, with the
 * current one in another colour. It keeps no state: the list passes its window in, and `memo`
 * spares a render while the props stay the same.
 */
import { memo } from 'react';
import { isBigScreen } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import type { StyleProp } from '../../../foundation/elements/style';
import { View } from '../../../foundation/elements/View';
import { createStyles } from '../../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { getPages } from './pagedWindow';

interface Props {
  readonly style?: StyleProp;
  readonly firstVisibleItemIndex: number;
  readonly itemsCount: number;
  readonly visibleItemsCount: number;
}

const { size } = dimensions.payments.listPager;
/**
 * Every dot has this margin on both sides, so two neighbours stand about one whole margin apart.
 */
const halfGap = Math.floor((isBigScreen ? dimensions.margins.small : dimensions.margins.xsmall) / 2);

const stylesUpdater = new LaterStylesUpdater(({ payments: { productsPager } }) =>
  createStyles({
    row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
    dot: {
      width: size,
      height: size,
      borderRadius: size / 2,
      marginHorizontal: halfGap,
      backgroundColor: productsPager.base,
    },
    current: { backgroundColor: productsPager.current },
  }),
);

/** A dot for each page of a row. */
export const ListPager = memo(function ListPager(props: Props) {
  const { style, firstVisibleItemIndex: first, itemsCount: count, visibleItemsCount: visible } = props;
  const styles = useStyles(stylesUpdater);
  // Seven tiles by threes make 3 dots. With `first` at 4 the window touches the end of the row, so
  // the last dot is marked, although 4 / 3 rounded down is 1.
  const { pageCount, currentPage } = getPages({ first, visible, count });
  return (
    <View style={[styles.row, style]}>
      {Array.from({ length: pageCount }, (_, page) => page).map((page) => (
        <View key={page} style={[styles.dot, page === currentPage && styles.current]} />
      ))}
    </View>
  );
});
