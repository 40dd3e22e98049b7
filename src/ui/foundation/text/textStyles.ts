import { getValue } from '../getValue';
import { TextType } from './TextType';

const REGULAR = '400';
const MEDIUM = '500';
const BOLD = '700';

type FontWeight = typeof REGULAR | typeof MEDIUM | typeof BOLD;
type Metrics = readonly [fontSize: number, lineHeight: number];
type Entry = readonly [weight: FontWeight, bigScreen: Metrics, mobile: Metrics, tablet?: Metrics];

/** Nothing on a big screen is smaller than 20: it is read from four metres. */
const textStyleTable: Record<TextType, Entry> = {
  [TextType.Title]: [BOLD, [64, 76], [30, 38], [43, 52]],
  [TextType.Title1]: [BOLD, [32, 45], [20, 28], [28, 40]],
  [TextType.Headline]: [MEDIUM, [36, 50], [18, 25]],
  [TextType.Body]: [REGULAR, [26, 38], [15, 20], [18, 24]],
  [TextType.BodyBold]: [BOLD, [26, 38], [15, 20], [18, 24]],
  [TextType.Callout]: [REGULAR, [22, 30], [13, 18], [15, 20]],
  [TextType.SwimlaneTitle]: [MEDIUM, [34, 44], [18, 25], [20, 28]],
  [TextType.TileTitle]: [MEDIUM, [26, 32], [15, 20], [16, 20]],
  [TextType.TileInfo]: [REGULAR, [22, 28], [13, 18]],
  [TextType.PosterTag]: [BOLD, [20, 24], [11, 14]],
  [TextType.PlayerTitle]: [BOLD, [48, 60], [20, 26], [26, 34]],
  [TextType.PlayerSubtitle]: [REGULAR, [28, 38], [14, 20], [16, 22]],
  [TextType.DialogTitle]: [BOLD, [42, 54], [22, 28]],
  [TextType.DialogMessage]: [REGULAR, [30, 42], [16, 24], [18, 26]],
  [TextType.ErrorCode]: [REGULAR, [22, 30], [13, 18]],
  [TextType.Buttons]: [BOLD, [24, 30], [16, 20]],
  // Below 16 an iPhone zooms the page when the field is tapped.
  [TextType.Input]: [REGULAR, [30, 40], [18, 24]],
  [TextType.InputLabel]: [MEDIUM, [24, 32], [14, 20]],
  [TextType.UserCode]: [BOLD, [54, 68], [26, 34]],
};

export interface TextSettings {
  /** The canvas sets the family of the language, so a change of language needs no new styles. */
  readonly fontFamily: 'inherit';
  readonly fontWeight: FontWeight;
  readonly fontSize: number;
  /** In layout units. A plain DOM element takes a bare number as a factor: give it `px`. */
  readonly lineHeight: number;
}

export function getFontStyle(textType = TextType.Body): TextSettings {
  const [fontWeight, defaultValue, mobile, tablet] = textStyleTable[textType];
  const [fontSize, lineHeight] = getValue({ defaultValue, mobile, tablet });
  return { fontFamily: 'inherit', fontWeight, fontSize, lineHeight };
}
