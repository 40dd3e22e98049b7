import type { ReactNode } from 'react';
import type { TextKey } from '../../../../i18n/textKeys';
import type { TextType } from '../../../foundation/text/TextType';

export enum HeadCellType {
  /** Centred. */
  Default = 1,
  /** Aligned to where reading starts. */
  Left = 2,
}

export interface TableCellInfo<Row> {
  /** The row's position in the table's data. */
  readonly index: number;
  readonly row: Row;
  readonly page: number;
  /** The cell's position in its row. */
  readonly rowIndex: number;
}

export interface TableColumnConfig<Row> {
  /** Without one the column shares what the others leave. */
  readonly width?: number;
  readonly head?: TextKey;
  readonly content: (cell: TableCellInfo<Row>) => ReactNode;
  /** A column without a type shows only elements, no texts or numbers. */
  readonly type?: HeadCellType;
  readonly textType?: TextType;
  readonly noEllipsis?: boolean;
  /** None before this column. */
  readonly noSeparator?: boolean;
}
