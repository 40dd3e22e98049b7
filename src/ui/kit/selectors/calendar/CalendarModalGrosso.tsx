/*
 * Wraps the month in a popup that is exactly as wide as seven day columns and its own padding.
 */
import { useState } from 'react';
import { useTranslation } from '../../../../i18n/useTranslation';
import { dimensions } from '../../../foundation/dimensions';
import { Popup } from '../../modal/Popup';
import type { CalendarModalProps } from './calendarProps';
import { COLUMN_WIDTH } from './calendarStyles';
import { MonthCalendar } from './MonthCalendar';

const POPUP_WIDTH = 7 * COLUMN_WIDTH + 2 * dimensions.popup.padding;

export function CalendarModalGrosso({ date, onClose, ...props }: CalendarModalProps) {
  const { t } = useTranslation();
  // Kept in state because a fresh `new Date()` on each render would be a changed `date` to
  // `MonthCalendar`, which would then page back to today.
  const [openedAt] = useState(() => new Date());
  return (
    <Popup
      visible
      menuHasPreferredFocus
      accessibilityLabel={t('settings.dateFormat')}
      width={POPUP_WIDTH}
      negativeLabel={t('common.close')}
      onClose={onClose}
    >
      <MonthCalendar {...props} date={date ?? openedAt} />
    </Popup>
  );
}
