import { isBigScreen } from '../../../../platform/flags';
import { If } from '../../If';
import { zorvanLazy } from '../../zorvanLazy';
import type { CalendarModalProps } from './calendarProps';

const CalendarModal = zorvanLazy<CalendarModalProps>(async () =>
  isBigScreen
    ? (await import('./CalendarModalGrosso')).CalendarModalGrosso
    : (await import('./CalendarModalPiccolo')).CalendarModalPiccolo,
);

/** Lets the viewer pick a day. Its code is fetched when it is first shown. */
export function Calendar({ visible, ...props }: CalendarModalProps & { readonly visible?: boolean }) {
  return (
    <If condition={visible} lazy fullScreen>
      <CalendarModal {...props} />
    </If>
  );
}
