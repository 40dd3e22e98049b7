export interface CalendarModalProps {
  /** Selected when the calendar opens; today, if absent. */
  readonly date?: Date;
  /** A day can be picked when its start lies between the two. */
  readonly minDate: Date;
  readonly maxDate: Date;
  /** Told the start of the day. */
  readonly onPick: (day: Date) => void;
  /** With it, the viewer may also decide for no day at all. */
  readonly onClear?: () => void;
  readonly onClose: () => void;
}
