import { keepStyle } from '../elements/resolveStyle';
import type { Style } from '../elements/style';
import { radius } from '../scales';

/** What a component hands on as a property: a colour, or the stops of a gradient. */
type PlainValue = string | number | undefined | readonly string[];

/** Refuses a property that CSS doesn't know, also in what was spread into a style: the browser would drop it unsaid. */
type KnownNames<Entry> = Entry extends PlainValue
  ? Entry
  : { readonly [Name in keyof Entry]: Name extends keyof Style ? Entry[Name] : never };

/**
 * Styles that last: each combination of them in use becomes one CSS class. They stay readable. Write `start`,
 * `marginStart` and `paddingEnd` rather than left and right: they are mirrored in a right-to-left layout.
 */
export function createStyles<Styles extends Record<string, Style | PlainValue>>(
  styles: Styles & { readonly [Name in keyof Styles]: KnownNames<Styles[Name]> },
): Styles {
  for (const style of Object.values(styles)) if (typeof style === 'object') keepStyle(style as Style);
  return styles;
}

export const defaultStyles = createStyles({
  view: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  /**
   * Hides the browser's focus ring. The shadow makes a repaint reach the edge pixels that a scaled canvas blurs. An
   * outline would do that too, but then a list that slides is drawn anew with each move of the focus.
   */
  noOutline: { outlineStyle: 'solid', outlineWidth: 0, boxShadow: '0 0 0 2px transparent' },
  flex1: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center' },
  fill: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  /** Invisible, but laid out. */
  transparent: { opacity: 0 },
  hidden: { display: 'none' },
  popup: { alignItems: 'center', borderRadius: radius.xxLarge, overflow: 'hidden' },
  popupContent: { alignItems: 'center', justifyContent: 'center', flexShrink: 1, maxWidth: '100%' },
});
