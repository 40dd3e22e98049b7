import { useState } from 'react';
import { isIOS } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import { useChangeEffect } from '../../../foundation/hooks/useChangeEffect';
import { createStyles } from '../../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../foundation/theme/StylesUpdater';
import { Modal } from '../../modal/Modal';
import type { CalendarModalProps } from './calendarProps';
import { MonthCalendar } from './MonthCalendar';

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    centred: { alignItems: 'center' },
    card: {
      width: 'auto',
      padding: dimensions.margins.large,
      justifyContent: 'flex-start',
      // A phone on its side is lower than a month of six weeks.
      overflowY: 'auto',
      borderRadius: dimensions.popup.borderRadius,
      backgroundColor: popup.background,
    },
  }),
);

/** A tap picks the day and closes. In the application for Apple's devices it marks the day, as their own picker does. */
export function CalendarModalPiccolo({ date, minDate, maxDate, onClose, onDateChange }: CalendarModalProps) {
  const styles = useStyles(stylesUpdater);
  const [current, setCurrent] = useState(() => date ?? new Date());
  useChangeEffect(() => {
    if (date) setCurrent(date);
  }, [date?.getTime()]);
  const mark = (day: Date) => {
    setCurrent(day);
    onDateChange?.(day);
  };

  return (
    <Modal visible style={styles.centred} contentStyle={styles.card} onClose={() => onClose(current)}>
      <MonthCalendar date={current} minDate={minDate} maxDate={maxDate} onDayPress={isIOS ? mark : onClose} />
    </Modal>
  );
}
