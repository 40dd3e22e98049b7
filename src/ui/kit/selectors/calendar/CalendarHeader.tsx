/*
 * Draws the top of the calendar: a row with the month's title between two paging arrows, and below
 * it the row of weekday names. It holds no month of its own. An arrow reports a step through
 * `onStep`, the owner changes the month, and the new `month` comes back as a prop to change the
 * title.
 */
import { PostProcessors } from '../../../../i18n/PostProcessors';
import { useTranslation } from '../../../../i18n/useTranslation';
import { View } from '../../../foundation/elements/View';
import { size } from '../../../foundation/scales';
import { FontStyle } from '../../../foundation/text/FontStyle';
import { TextType } from '../../../foundation/text/TextType';
import { useFont } from '../../../foundation/text/useFont';
import { useStyles } from '../../../foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../buttons/ZorvanButtonTheme';
import { IconType } from '../../icon/IconType';
import { ZorvanText } from '../../text/ZorvanText';
import { MONTHS, WEEK_DAYS } from './calendarDays';
import { calendarStylesUpdater } from './calendarStyles';

interface Props {
  readonly month: Date;
  /**
   * Receives a signed step: -1 from the left arrow, 1 from the right.
   */
  readonly onStep: (months: number) => void;
}

const ARROW_SIZE = size(28, 20);

/** The month's name between two arrows, above the days of the week. */
export function CalendarHeader({ month, onStep }: Props) {
  const styles = useStyles(calendarStylesUpdater);
  const fontFamily = useFont(FontStyle.Bold);
  const { t } = useTranslation();
  // `getMonth()` counts from 0, as `MONTHS` does: a date in May gives 4, hence `may`. An invalid
  // date gives `NaN` and no name, and the title then stays empty.
  const name = MONTHS[month.getMonth()];

  // `way` makes both the test ID and the text key: `previous` gives `button_previous_month` and
  // `common.previous`.
  const renderArrow = (way: 'previous' | 'next', type: IconType, months: number) => (
    <ZorvanButton
      testID={`button_${way}_month`}
      theme={ZorvanButtonTheme.Icon}
      text={t(`common.${way}`)}
      icon={{ type, size: ARROW_SIZE, overrideSize: true }}
      style={styles.arrow}
      onPress={() => onStep(months)}
    />
  );
  // The weekday names start with Sunday, the 0 of `getDay()`, which is also the column from which
  // `MonthCalendar` counts its empty cells. Changing one order without the other would put days
  // under the wrong names.
  return (
    <>
      <View style={styles.header}>
        {renderArrow('previous', IconType.ArrowLeft, -1)}
        <ZorvanText testID="calendar_title" textType={TextType.Title2} numberOfLines={1} style={styles.title}>
          {name && t(`calendar.months.${name}`, { year: month.getFullYear(), postProcess: PostProcessors.Capitalize })}
        </ZorvanText>
        {renderArrow('next', IconType.ArrowRight, 1)}
      </View>
      <View style={styles.weekDays}>
        {WEEK_DAYS.map((day) => (
          <ZorvanText
            key={day}
            textType={TextType.Calendar}
            upperCase
            style={[styles.text, styles.weekDay, { fontFamily }]}
          >
            {t(`calendar.weekDaysShort.${day}`)}
          </ZorvanText>
        ))}
      </View>
    </>
  );
}
