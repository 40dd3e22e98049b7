import { useLayoutEffect, useSyncExternalStore } from 'react';
import { isDesktopBrowser } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import { ZorvanButton } from '../buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../buttons/ZorvanButtonTheme';
import { moveToAction, showsActions } from './moveToAction';
import type { RowExtraProps } from './Wall';

const { small, standard } = dimensions.buttons;

const styles = createStyles({
  // A mouse needs less height, and the focus ring of the item below has room.
  button: isDesktopBrowser ? { maxHeight: small, marginTop: (standard - small) / 2 } : {},
});

/** The buttons beside a row's header. */
export function RowActions({ row, controller }: RowExtraProps) {
  // Before they are seen: an arrow may come at once.
  useLayoutEffect(() => {
    controller.moveToAction = moveToAction;
  }, [controller]);
  const isShown = useSyncExternalStore(controller.onChange, () => showsActions(controller, row));
  const focused = useSyncExternalStore(controller.onChange, () =>
    controller.hasFocus ? controller.action : undefined,
  );
  if (!isShown) return null;
  return row.actions?.map((action, index) => (
    <div key={action.name} className="wall-action" data-action={index} data-focused={action === focused || undefined}>
      <ZorvanButton
        theme={ZorvanButtonTheme.Secondary}
        text={action.label}
        staticallyFocused={action === focused}
        style={styles.button}
      />
    </div>
  ));
}
