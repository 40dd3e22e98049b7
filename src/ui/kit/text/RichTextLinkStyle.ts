export enum RichTextLinkStyle {
  NoUnderline = 0,
  UnderlinedText = 1,
}
