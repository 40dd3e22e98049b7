export enum ZorvanButtonTheme {
  Primary = 'primary',
  Secondary = 'secondary',
  /** A row in a list of options. */
  Tertiary = 'tertiary',
  /** Filled with a gradient: breadcrumbs and seasons. */
  Quaternary = 'quaternary',
  /** The main action of a screen, a form or a question: one at most. On touch it always looks focused. */
  Quinary = 'quinary',
  /** Draws no text; `text` is what a screen reader says. */
  Icon = 'icon',
  Destructive = 'destructive',
}

export enum ButtonSize {
  S = 's',
  M = 'm',
  L = 'l',
}

/** As read: both are mirrored in a right-to-left layout. */
export enum IconPosition {
  LEFT = 'left',
  RIGHT = 'right',
}
