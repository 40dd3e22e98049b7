export enum FontFamily {
  LTRFont = 'LTRFont',
  RTLFont = 'RTLFont',
}

export enum BaseFontStyle {
  Light = 'light',
  Regular = 'regular',
  Medium = 'medium',
  SemiBold = 'semiBold',
  Bold = 'bold',
  ExtraBold = 'extraBold',
  ExtraCondensed = 'extraCondensed',
}

/** Places in the interface that a family may give a face of their own. */
enum CustomFontStyle {
  BigScreenMenuSelected = 'bigScreenMenuSelected',
  BigScreenMenuUnselected = 'bigScreenMenuUnselected',
  MediaTileTitle = 'mediaTileTitle',
  BigScreenSettingsLabel = 'bigScreenSettingsLabel',
  BigScreenSwimlaneTitle = 'bigScreenSwimlaneTitle',
  SearchHistoryHeadline = 'searchHistoryHeadline',
}

export type FontStyle = BaseFontStyle | CustomFontStyle;
export const FontStyle = { ...BaseFontStyle, ...CustomFontStyle };

/** The address of each face. */
export type FontFiles = Readonly<Record<BaseFontStyle, string>>;
