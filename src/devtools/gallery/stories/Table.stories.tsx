/*
 * Shows a table of four orders with a number, a name, a price and an arrow in each row. Orders
 * passes the shared data and columns and lets story props replace them, which is how Wrapping
 * brings its own columns.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { TableProps } from '../../../ui/kit/lists/Table';
import { Table } from '../../../ui/kit/lists/Table';
import type { TableColumnConfig } from '../../../ui/kit/lists/table/tableColumns';
import { HeadCellType } from '../../../ui/kit/lists/table/tableColumns';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { longText } from '../sampleTexts';

/**
 * The id is the position, from 0 to 3. The long third name is what sets Default and Wrapping
 * apart.
 */
const data = ['Cinema', 'Sport', longText, 'Children'].map((name, id) => ({ id, name }));
type Order = (typeof data)[number];

/**
 * Row indexes start at 0, so the first column adds 1. The price is the same text in every row.
 */
const tableConfig: TableColumnConfig<Order>[] = [
  { width: size(120, 40), type: HeadCellType.Default, content: ({ index }) => index + 1 },
  { head: 'common.subtitles', type: HeadCellType.Left, content: ({ row }) => row.name },
  { head: 'common.today', width: size(300, 90), type: HeadCellType.Default, content: () => '9.99' },
  { width: size(80, 40), noSeparator: true, content: () => <Icon type={IconType.ArrowRight} /> },
];

function Orders(props: Partial<TableProps<Order>>) {
  return (
    <View style={{ padding: dimensions.margins.xLarge }}>
      <Table data={data} tableConfig={tableConfig} {...props} />
    </View>
  );
}

/**
 * Copies each column, so the shared configuration keeps its ellipsis setting for the other
 * stories.
 */
const wrapping = tableConfig.map((column) => ({ ...column, noEllipsis: true }));

/**
 * The page size of 4 equals the number of orders, so they fill exactly one page.
 */
export default defineStories<Partial<TableProps<Order>>>({
  component: Orders,
  args: { loading: false, separator: true, pageSize: 4, onRowPress: ({ id }) => action('onRowPress')(id) },
  stories: {
    Default: {},
    Wrapping: { tableConfig: wrapping },
    'Read only': { onRowPress: undefined, separator: false },
    Loading: { loading: true },
  },
});
