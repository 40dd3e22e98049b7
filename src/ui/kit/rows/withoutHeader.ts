import type { Row } from './Row';

/** For a row that already stands below its name, such as that of a tab. */
export function withoutHeader<AnyRow extends Row>(row: AnyRow): AnyRow {
  return { ...row, header: undefined, headerHeight: 0, height: row.height - row.headerHeight };
}
