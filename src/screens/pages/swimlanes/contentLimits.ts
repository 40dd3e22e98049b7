import type { Component } from '../../../cms/Page';
import { mw } from '../../../core/mw';

/** How many items a row shows before it offers to show all. 0 is no limit. */
export function getComponentLimit(component: Component): number {
  return component.settings?.itemsLimit || mw.configuration.swimlaneContentLimit;
}
