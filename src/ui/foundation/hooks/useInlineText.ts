/*
 * Measures a text once. It grows into its row while the width is 0; the first layout wider than
 * the minimum for its text type fixes the width, ends the growing and is passed on to `onLayout`.
 */
import { useMemo, useState } from 'react';
import type { LayoutHandler, LayoutRectangle } from '../elements/layout';
import type { Style } from '../elements/style';
import type { TextType } from '../text/TextType';
import { getMinTextWidth } from '../text/textStyles';
import { useFunction } from './useFunction';

interface InlineTextProps {
  readonly textType?: TextType;
  readonly onLayout?: LayoutHandler;
}

/** For a text that takes the room that its row offers once, and then keeps that width. */
export function useInlineText({ textType, onLayout }: InlineTextProps) {
  const [width, setWidth] = useState(0);
  const textStyle = useMemo<Style>(() => ({ width, flexGrow: width > 0 ? 0 : 1, flexShrink: 1 }), [width]);
  const onTextLayout = useFunction((layout: LayoutRectangle) => {
    // Too narrow a layout leaves the width at 0, so the text keeps growing and waits for another.
    if (width > 0 || layout.width <= getMinTextWidth(textType)) return;
    setWidth(layout.width);
    onLayout?.(layout);
  });
  return { textStyle, textReady: width > 0, onTextLayout };
}
