/*
 * Draws a head row and one row for each entry of `data`, with both built from the same column
 * configuration. `drawCells` lays out the cells and separators for either kind of row, taking a
 * missing row as the sign of the head, while `drawText` and `drawValue` decide how the contents
 * look. While loading, a spinner box of reserved height replaces the whole table. Paging isn't
 * done here: the rows given are the rows drawn.
 */
import type { ReactNode } from 'react';
import { Fragment } from 'react';
import { defaultPageSize } from '../../../core/pages';
import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { laterDimensions } from '../../foundation/laterDimensions';
import { TextType } from '../../foundation/text/TextType';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { FocusParent } from '../focus/FocusParent';
import { Spinner } from '../Spinner';
import { ZorvanText } from '../text/ZorvanText';
import { TableCell } from './table/TableCell';
import type { TableColumnConfig } from './table/tableColumns';
import { HeadCellType } from './table/tableColumns';
import { tableStyles } from './table/tableStyles';

/**
 * The `id` becomes the React key of its row, so it must be unique within `data`.
 */
export interface TableProps<Row extends { readonly id: string | number }> {
  /** All of them are shown. */
  readonly data: readonly Row[];
  /** Only handed on to the columns, which may number their rows by it. */
  readonly page?: number;
  readonly loading?: boolean;
  readonly tableConfig: readonly TableColumnConfig<Row>[];
  /**
   * Handed to each cell of a data row, not to the row as a whole; head cells get none.
   */
  readonly onRowPress?: (row: Row) => void;
  /** The number of rows that the loading box has room for. */
  readonly pageSize?: number;
  /**
   * Applies to the head row too, and comes last, so it overrides the table's own row styles.
   */
  readonly rowStyle?: StyleProp;
  readonly separator?: boolean;
}

export function Table<Row extends { readonly id: string | number }>({
  data,
  page = 0,
  loading,
  tableConfig,
  onRowPress,
  pageSize = defaultPageSize,
  rowStyle,
  separator = true,
}: TableProps<Row>) {
  const styles = useStyles(tableStyles);
  const { t } = useTranslation();
  // This return must stay below the hooks, which have to run in the same order at each render.
  if (loading) {
    // Each expected row counts with its spacing, and the head with one more. For 10 rows of 40, a
    // spacing of 4 and a head of 30 that makes 10 * 44 + 30 + 4 = 474, so the page hardly jumps
    // when a full page of rows arrives.
    const { rowHeight, rowSpacing, head } = laterDimensions.table;
    return (
      <View style={[styles.loading, { height: pageSize * (rowHeight + rowSpacing) + head + rowSpacing }]}>
        <Spinner size={dimensions.icon.medium} />
      </View>
    );
  }

  // Any type other than `Left`, a missing one included, centres the text. With `wraps` the limit
  // of one line is lifted.
  const drawText = (text: ReactNode, { type }: TableColumnConfig<Row>, textType: TextType, wraps = false) => (
    <ZorvanText
      textType={textType}
      numberOfLines={wraps ? undefined : 1}
      style={[styles.text, type !== HeadCellType.Left && styles.centredText]}
    >
      {text}
    </ZorvanText>
  );
  // Only strings and numbers get the table's text style; elements and empty values pass through as
  // they are. Such a text needs a column type: without one the `&&` yields no text, though the
  // cell itself remains.
  const drawValue = (value: ReactNode, column: TableColumnConfig<Row>) => {
    if (typeof value !== 'string' && typeof value !== 'number') return value;
    return column.type && drawText(value, column, column.textType ?? TextType.TableCell, column.noEllipsis);
  };
  // `rowIndex` is the place of the column within `tableConfig`, and columns receive it under that
  // name too. The first column never has a separator before it, and a column can refuse its own.
  const drawCells = (draw: (column: TableColumnConfig<Row>, rowIndex: number) => ReactNode, row?: Row) =>
    tableConfig.map((column, rowIndex) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a column is known by its place alone
      <Fragment key={rowIndex}>
        {separator && rowIndex > 0 && !column.noSeparator && (
          <View style={[styles.separator, !row && styles.headSeparator]} />
        )}
        <TableCell
          component={draw(column, rowIndex)}
          width={column.width}
          type={column.type}
          isHead={!row}
          onPress={row && onRowPress && (() => onRowPress(row))}
        />
      </Fragment>
    ));

  return (
    <FocusParent debugName="Table" rememberLastFocused>
      <View role="table">
        <View role="row" style={[styles.row, styles.headRow, rowStyle]}>
          {drawCells((column) => column.head && drawText(t(column.head), column, TextType.TableHeadCell))}
        </View>
        {data.map((row, index) => (
          <View
            key={row.id}
            role="row"
            style={[styles.row, styles.dataRow, !isBigScreen && index % 2 === 0 && styles.stripedRow, rowStyle]}
          >
            {drawCells((column, rowIndex) => drawValue(column.content({ index, row, page, rowIndex }), column), row)}
          </View>
        ))}
      </View>
    </FocusParent>
  );
}
