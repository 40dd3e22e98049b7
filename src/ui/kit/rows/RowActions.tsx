import { useSyncExternalStore } from 'react';
import { ZorvanButton } from '../buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../buttons/ZorvanButtonTheme';
import type { RowExtraProps } from './Wall';

/** The buttons beside a row's header. The wall moves the focus among them. */
export function RowActions({ row, controller }: RowExtraProps) {
  const focused = useSyncExternalStore(controller.onChange, controller.findFocusedAction);
  return row.actions?.map((action, index) => (
    <div key={action.name} className="wall-action" data-action={index}>
      <ZorvanButton theme={ZorvanButtonTheme.Secondary} text={action.label} staticallyFocused={action === focused} />
    </div>
  ));
}
