export interface CalendarModalProps {
  /** Selected when the calendar opens; today, if absent. */
  readonly date?: Date;
  /** A day can be picked when its start lies between the two. */
  readonly minDate: Date;
  readonly maxDate: Date;
  /** At every close: with the start of the day that was picked, or else with the date that it showed. */
  readonly onClose: (date: Date) => void;
  /** On an iPhone or iPad, where a tap only marks the day. */
  readonly onDateChange?: (date: Date) => void;
}
