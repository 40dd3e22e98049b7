import type { Component } from '../../../cms/Page';
import type { Unsubscribe } from '../../../core/EventEmitter';
import type { PageStack, StackRow } from '../stack/PageStack';
import type { FullList } from './showAll';

/** Has the rows that show only a part of their lists lead to all of it, for as long as nobody calls the answer. */
export function offerFullLists(
  stack: PageStack,
  findFullList: (component: Component) => FullList | undefined,
): Unsubscribe {
  const found = new Map<string, FullList | undefined>();
  const findShowAll = ({ component, loader }: StackRow) => {
    const { id, items } = loader.swimlane;
    if (!found.has(id)) found.set(id, findFullList(component));
    const fullList = found.get(id);
    const isWanted = loader.isCut || fullList?.isAlwaysOffered;
    return isWanted && items.some((item) => fullList?.shows(item)) ? fullList?.showAll : undefined;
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
