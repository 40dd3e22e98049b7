import type { Ref } from 'react';
import { memo } from 'react';
import { addDirectionalUnicode, addForceLTRUnicode } from '../../../i18n/directionalUnicode';
import { isAndroid, isATV } from '../../../platform/flags';
import type { LayoutRectangle } from '../../foundation/elements/layout';
import type { Style } from '../../foundation/elements/style';
import type { TextProps } from '../../foundation/elements/Text';
import { Text } from '../../foundation/elements/Text';
import type { WebSubtype } from '../../foundation/getValue';
import { useChangeEffect } from '../../foundation/hooks/useChangeEffect';
import { useFunction } from '../../foundation/hooks/useFunction';
import { useRtl } from '../../foundation/hooks/useRtl';
import { fontManager } from '../../foundation/text/fontManager';
import { TextType } from '../../foundation/text/TextType';
import { getFontStyle } from '../../foundation/text/textStyles';
import { useFontFamily } from '../../foundation/text/useFont';
import { createStyles } from '../../foundation/theme/createStyles';

export interface ZorvanBaseTextProps extends TextProps {
  readonly ref?: Ref<HTMLElement>;
  readonly textType?: TextType;
  /** Makes the line as high as the font's size. */
  readonly trimLine?: boolean;
  readonly webSubtype?: WebSubtype;
  /** For a text that reads left to right in every language, such as a channel's name. */
  readonly forceLTR?: boolean;
  /** Told false when the content changes, and true when it has been laid out. */
  readonly onReady?: (isReady: boolean) => void;
  /** Leaves room around the text if the present family's glyphs reach out of their box. */
  readonly fixGlyphOverflow?: boolean;
  readonly fixGlyphOverflowHorizontal?: boolean;
}

const styles = createStyles({
  glyphRoom: { paddingHorizontal: 5, paddingVertical: isATV ? 5 : 0 },
  horizontalGlyphRoom: { paddingHorizontal: 5 },
});

/** Shared by all texts, so that each is compiled to classes once. */
const typeStyles: Record<string, Style> = {};

function useTypeStyle(textType: TextType, isRtl: boolean, trimLine?: boolean, webSubtype?: WebSubtype): Style {
  const key = `${useFontFamily()} ${textType} ${isRtl} ${trimLine} ${webSubtype}`;
  // No writing direction: a text runs in that of its own letters, but lines up with the layout.
  typeStyles[key] ??= createStyles({
    text: {
      ...getFontStyle(textType, { trimLine, webSubtype }),
      color: 'inherit',
      textAlign: isRtl ? 'right' : 'left',
    },
  }).text;
  return typeStyles[key];
}

/** The kit's own text. Screens use `ZorvanText`. */
export const ZorvanBaseText = memo(function ZorvanBaseText({
  textType = TextType.Body,
  trimLine,
  webSubtype,
  forceLTR,
  onReady,
  onLayout,
  fixGlyphOverflow,
  fixGlyphOverflowHorizontal,
  style,
  children,
  ...props
}: ZorvanBaseTextProps) {
  const isRtl = useRtl();
  const typeStyle = useTypeStyle(textType, isRtl, trimLine, webSubtype);
  const addMarks = forceLTR ? addForceLTRUnicode : isAndroid && isRtl && addDirectionalUnicode;
  const content = addMarks && typeof children === 'string' ? addMarks(children) : children;

  const reportReady = useFunction(() => onReady?.(true));
  // Elements are new at each render: taken for a change, they would keep an owner that stores the flag rendering.
  const wording = onReady && [content].flat().filter((part) => typeof part !== 'object');
  useChangeEffect(() => {
    if (!onReady) return;
    onReady(false);
    // A browser reports no layout for a new text of the old size.
    const frame = requestAnimationFrame(reportReady);
    return () => cancelAnimationFrame(frame);
  }, [wording?.join('')]);

  function reportLayout(layout: LayoutRectangle): void {
    reportReady();
    onLayout?.(layout);
  }

  const needsGlyphRoom = fontManager.requiresGlyphOverflowFix();
  return (
    <Text
      {...props}
      // Only a text that somebody waits for is observed.
      onLayout={onReady ? reportLayout : onLayout}
      style={[
        typeStyle,
        style,
        needsGlyphRoom && fixGlyphOverflow && styles.glyphRoom,
        needsGlyphRoom && fixGlyphOverflowHorizontal && styles.horizontalGlyphRoom,
      ]}
    >
      {content}
    </Text>
  );
});
