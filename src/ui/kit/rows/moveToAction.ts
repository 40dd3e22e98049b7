import { isMouseAvailable } from '../../../platform/flags';
import { Direction } from '../input/nativeActions';
import type { Row } from './Row';
import type { WallController } from './WallController';

/** Without a mouse most come once the focus has left the first item, unless that is the only one. */
export function showsActions({ wall }: WallController, row: Row): boolean {
  return isMouseAvailable || row.keepsActions || row.items.length === 1 || wall.getPlace(row).index > 0;
}

/** Moves the focus to, among and from the actions of the focused row. Answers false when the arrow is for the items. */
export function moveToAction(controller: WallController, direction: Direction, isRepeat: boolean): boolean {
  const { action, wall } = controller;
  const actions = wall.row?.actions;
  if (!wall.row || !actions) return false;
  if (!action) {
    // A held key passes the actions by, on its way through the rows.
    const isEntered = direction === Direction.Up && !isRepeat && showsActions(controller, wall.row);
    if (isEntered) controller.focusAction(actions[0]);
    return isEntered;
  }
  if (direction === Direction.Up) return false;
  if (direction === Direction.Down) controller.focusAction(undefined);
  else {
    const next = actions[actions.indexOf(action) + (direction === Direction.Right ? 1 : -1)];
    controller.focusAction(next ?? action);
  }
  return true;
}
