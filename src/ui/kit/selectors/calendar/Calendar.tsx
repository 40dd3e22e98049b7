import { isBigScreen } from '../../../../platform/flags';
import { If } from '../../If';
import { zorvanLazy } from '../../zorvanLazy';
import type { CalendarModalProps } from './calendarProps';

const CalendarModal = zorvanLazy<CalendarModalProps>(async () =>
  isBigScreen
    ? (await import('./CalendarModalGrosso')).CalendarModalGrosso
    : (await import('./CalendarModalPiccolo')).CalendarModalPiccolo,
);

/** Lets the viewer pick a day, and closes with any choice. Its code is fetched when it is first shown. */
export function Calendar({ visible, ...props }: CalendarModalProps & { readonly visible?: boolean }) {
  const { onPick, onClear, onClose } = props;
  const pick = (day: Date) => {
    onClose();
    onPick(day);
  };
  const clear = () => {
    onClose();
    onClear?.();
  };
  return (
    <If condition={visible} lazy fullScreen>
      <CalendarModal {...props} onPick={pick} onClear={onClear && clear} />
    </If>
  );
}
