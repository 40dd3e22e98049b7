export const brandName = 'Corandel';

/** Of whatever has the focus, and of the main action. The other colours follow it. */
export const accentColor = '#23BED5';
