import { useState } from 'react';
import { useTranslation } from '../../../../i18n/useTranslation';
import { Popup } from '../../modal/Popup';
import type { CalendarModalProps } from './calendarProps';
import { MonthCalendar } from './MonthCalendar';

const POPUP_WIDTH = 560;

export function CalendarModalGrosso({ minDate, maxDate, onClose, ...props }: CalendarModalProps) {
  const { t } = useTranslation();
  const [openedAt] = useState(() => new Date());
  const date = props.date ?? openedAt;
  return (
    <Popup
      visible
      width={POPUP_WIDTH}
      negativeLabel={t('common.close')}
      menuHasPreferredFocus
      onClose={() => onClose(date)}
    >
      <MonthCalendar date={date} minDate={minDate} maxDate={maxDate} onDayPress={onClose} />
    </Popup>
  );
}
