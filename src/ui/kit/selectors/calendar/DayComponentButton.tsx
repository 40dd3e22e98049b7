/*
 * Draws one day of the month as a round button that reports its own date when pressed. Whether it
 * is selected or disabled is decided by the caller.
 */
import { dateToDateString } from '../../../../core/dates';
import { FontStyle } from '../../../foundation/text/FontStyle';
import { TextType } from '../../../foundation/text/TextType';
import { useFont } from '../../../foundation/text/useFont';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { Interactive } from '../../Interactive';
import { ZorvanText } from '../../text/ZorvanText';
import { calendarStylesUpdater } from './calendarStyles';

interface Props {
  readonly day: Date;
  readonly isSelected: boolean;
  readonly disabled: boolean;
  readonly onPress: (day: Date) => void;
}

/**
 * The test ID carries the full date, such as `day_2026-05-20`. The selected day has the higher
 * focus priority, so the enclosing `byPriority` parent can enter there. The number is drawn by a
 * function of `isFocused` because its colour has to change along with the background.
 */
export function DayComponentButton({ day, isSelected, disabled, onPress }: Props) {
  const styles = useStyles(calendarStylesUpdater);
  const fontFamily = useFont(FontStyle.Bold);
  return (
    <Interactive
      testID={`day_${dateToDateString(day)}`}
      aria-pressed={isSelected}
      disabled={disabled}
      focusPriority={isSelected ? 1 : 0}
      style={[styles.day, isSelected && styles.selectedDay, disabled && styles.disabledDay]}
      styleFocused={styles.focusedDay}
      onPress={() => onPress(day)}
    >
      {(isFocused) => (
        <ZorvanText textType={TextType.Calendar} style={[styles.text, { fontFamily }, isFocused && styles.focusedText]}>
          {day.getDate()}
        </ZorvanText>
      )}
    </Interactive>
  );
}
