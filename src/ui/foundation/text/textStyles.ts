import { isAndroid } from '../../../platform/flags';
import type { WebSubtype } from '../getValue';
import { getValue } from '../getValue';
import type { FontStyle } from './FontStyle';
import { fontManager, getFont } from './fontManager';
import type { TextTypeName } from './TextType';
import { TextType } from './TextType';
import type { ByDevice, TextEntry, TextExtras } from './textEntries';
import { textEntries } from './textEntries';

interface TextMetrics extends TextExtras {
  readonly fontSize: number;
  /** In layout units. A plain DOM element takes a bare number as a factor: give it `px`. */
  readonly lineHeight?: number;
  readonly letterSpacing?: number;
}

export interface TextSettings extends TextMetrics {
  readonly fontStyle: FontStyle;
}

export interface ResolvedTextStyle extends TextMetrics {
  readonly fontFamily: string;
}

interface TextQuery {
  readonly textType: TextType;
  readonly webSubtype?: WebSubtype;
}

export interface FontStyleOptions {
  readonly webSubtype?: WebSubtype;
  readonly direction?: 'ltr' | 'rtl';
  /** Makes the line as high as the font's size. */
  readonly trimLine?: boolean;
}

const textStyleTable = new Map<TextType, TextEntry>(
  Object.entries(textEntries).map(([name, entry]) => [TextType[name as TextTypeName], entry]),
);

function getTextSettings({ textType, webSubtype }: TextQuery): TextSettings {
  const entry = textStyleTable.get(textType);
  if (!entry) throw new Error(`"${textType}" is not a text type`);

  function choose<Value>(field: ByDevice<Value>): Value {
    if (!Array.isArray(field)) return field;
    const [bigScreen, mobile, tablet = mobile] = field;
    // Wrapped, because a class may choose to have no value.
    return getValue<[Value]>({ defaultValue: [bigScreen], mobile: [mobile], tablet: [tablet] }, webSubtype)[0];
  }

  const lineHeight = choose(entry[2]);
  const letterSpacing = choose(entry[3]);
  return {
    fontStyle: choose(entry[0]),
    fontSize: choose(entry[1]),
    ...(lineHeight !== undefined && { lineHeight }),
    ...(letterSpacing !== undefined && { letterSpacing }),
    ...choose(entry[4]),
  };
}

/** Face and metrics alone, in the present family. */
export function getTextStyle(query: TextQuery): ResolvedTextStyle {
  const { fontStyle, ...metrics } = getTextSettings(query);
  return { ...metrics, fontFamily: getFont(fontStyle) };
}

/** The whole style that a text component applies, in the present family. */
export function getFontStyle(textType = TextType.Body, { webSubtype, direction, trimLine }: FontStyleOptions = {}) {
  const { fontStyle, ...metrics } = getTextSettings({ textType, webSubtype });
  const familyLineHeight = (fontManager.getDefaultLineHeight(fontStyle) ?? 0) * metrics.fontSize || undefined;
  return {
    ...metrics,
    fontFamily: getFont(fontStyle),
    lineHeight: trimLine ? metrics.fontSize : (metrics.lineHeight ?? familyLineHeight),
    textAlign: 'left' as const,
    direction,
  };
}

export function getFontSize(query: TextQuery): number {
  return getTextSettings(query).fontSize;
}

/** For layouts that must know a line's height before it is drawn. Both families' natural lines are 1.2 sizes high. */
export function getLineHeight(textType: TextType): number {
  const { fontSize, lineHeight } = getFontStyle(textType);
  return lineHeight ?? Math.ceil(1.2 * fontSize);
}

/** The smallest width at which a text counts as laid out. */
export function getMinTextWidth(textType?: TextType): number {
  return isAndroid && textType ? getFontSize({ textType }) : 1;
}
