import type { CSSProperties } from 'react';

type Length = number | string;

type MirroredSides = {
  readonly start?: Length;
  readonly end?: Length;
  readonly marginStart?: Length;
  readonly marginEnd?: Length;
  readonly paddingStart?: Length;
  readonly paddingEnd?: Length;
  readonly borderStartWidth?: Length;
  readonly borderEndWidth?: Length;
  readonly borderStartColor?: string;
  readonly borderEndColor?: string;
  readonly borderTopStartRadius?: Length;
  readonly borderTopEndRadius?: Length;
  readonly borderBottomStartRadius?: Length;
  readonly borderBottomEndRadius?: Length;
};

type ShortForms = {
  readonly marginHorizontal?: Length;
  readonly marginVertical?: Length;
  readonly paddingHorizontal?: Length;
  readonly paddingVertical?: Length;
};

/** Entries such as `{ translateX: 10 }`, applied in their order. Plain numbers are pixels, or degrees. */
export type Transform = readonly Readonly<Record<string, number | string | undefined>>[];

/**
 * CSS by the names that scripts use. A number is a length in pixels wherever the property takes one, `lineHeight` too.
 * `start`, `marginEnd` and their like are mirrored in a right-to-left layout.
 */
export type Style = MirroredSides &
  ShortForms &
  Omit<Readonly<CSSProperties>, 'transform' | 'pointerEvents' | 'fontVariant'> & {
    readonly transform?: Transform | string;
    readonly fontVariant?: readonly string[];
    /** "box-none", for `createStyles` only, lets the pointer through to what lies below, but not through the children. */
    readonly pointerEvents?: 'auto' | 'none' | 'box-none';
  };

/** Later styles win. */
export type StyleProp = Style | false | '' | null | undefined | readonly StyleProp[];
