import type { Component } from '../../../cms/Page';
import { mw } from '../../../core/mw';
import { RowKind } from '../stack/RowKind';
import { getRowKind } from '../stack/rowKinds';

/** How many items a row shows before it offers to show all. 0 is no limit. A menu is never cut by the general one. */
export function getComponentLimit(component: Component): number {
  const { itemsLimit = 0 } = component.settings ?? {};
  return itemsLimit || getRowKind(component) === RowKind.Menu ? itemsLimit : mw.configuration.swimlaneContentLimit;
}
