export type TextAlign = 'left' | 'right' | 'center' | 'justify';

/** For a right-to-left layout. */
export function reverseTextAlign(align: TextAlign): TextAlign {
  if (align === 'left') return 'right';
  return align === 'right' ? 'left' : align;
}
