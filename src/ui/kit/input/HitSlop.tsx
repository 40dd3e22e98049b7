import { View } from '../../foundation/elements/View';

export type HitSlopSize = number | Readonly<Partial<Record<'top' | 'right' | 'bottom' | 'left', number>>>;

/** As a view's first child, widens the area in which it is hit and changes no layout. */
export function HitSlop({ size }: { readonly size: HitSlopSize }) {
  const reach = (side: 'top' | 'right' | 'bottom' | 'left') => -(typeof size === 'number' ? size : (size[side] ?? 0));
  const sides = { top: reach('top'), right: reach('right'), bottom: reach('bottom'), left: reach('left') };
  return <View style={{ position: 'absolute', ...sides }} />;
}
