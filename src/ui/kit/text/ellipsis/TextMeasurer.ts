import type { ResolvedTextStyle } from '../../../foundation/text/textStyles';

export interface TextBox {
  readonly text: string;
  readonly width: number;
  readonly style: ResolvedTextStyle;
}

export interface LineMeasure {
  /** Of the whole text. */
  readonly lineCount: number;
  /** The offsets of the line's first character and of the one after its last. Missing for a line beyond the text. */
  readonly start?: number;
  readonly end?: number;
}

export interface TextMeasurer {
  measureLine(box: TextBox, lineIndex: number): Promise<LineMeasure>;
}
