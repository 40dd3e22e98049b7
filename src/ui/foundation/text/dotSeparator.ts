/** Stands between facts with a space on each side, and for a character of a password where the input can't be seen. */
export const dotSeparator = '\u00b7';
