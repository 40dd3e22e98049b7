import { useState } from 'react';
import { useTranslation } from '../../../../i18n/useTranslation';
import { isIOS } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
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
export function CalendarModalPiccolo({ date, onPick, onClose, ...props }: CalendarModalProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const [openedAt] = useState(() => new Date());
  const [marked, setMarked] = useState<Date>();
  const close = () => (marked ? onPick(marked) : onClose());

  return (
    <Modal
      visible
      accessibilityLabel={t('settings.dateFormat')}
      style={styles.centred}
      contentStyle={styles.card}
      onClose={close}
    >
      <MonthCalendar {...props} date={marked ?? date ?? openedAt} onPick={isIOS ? setMarked : onPick} />
    </Modal>
  );
}
