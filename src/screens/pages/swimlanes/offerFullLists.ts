import type { Component } from '../../../cms/Page';
import type { Unsubscribe } from '../../../core/EventEmitter';
import { isMobile } from '../../../platform/flags';
import type { PageStack, StackRow } from '../stack/PageStack';
import { isMediaSwimlane } from '../stack/rowKinds';
import type { FullList } from './showAll';

/** Has the rows lead to their whole lists where those offer more, for as long as nobody calls the answer. */
export function offerFullLists(
  stack: PageStack,
  findFullList: (component: Component) => FullList | undefined,
): Unsubscribe {
  const found = new Map<string, FullList | undefined>();
  const findShowAll = ({ component, loader }: StackRow) => {
    const { id, items } = loader.swimlane;
    if (!found.has(id)) found.set(id, findFullList(component));
    const fullList = found.get(id);
    if (!fullList || !items.some(fullList.shows)) return undefined;
    if (loader.isCut || fullList.isAlwaysOffered) return fullList.showAll;
    // By touch a whole list can also be put in order.
    return isMobile && isMediaSwimlane(loader.swimlane) ? fullList.showAllInHeader : undefined;
  };
  const offer = () => {
    let isChanged = false;
    for (const row of stack.rows) {
      const showAll = findShowAll(row);
      if (showAll === row.loader.swimlane.showAll) continue;
      row.loader.swimlane = { ...row.loader.swimlane, showAll };
      isChanged = true;
    }
    if (isChanged) stack.redraw();
  };
  offer();
  return stack.onChange(offer);
}
