import type { TextAlign } from '../../../foundation/text/reverseTextAlign';

export const HEADINGS = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const;

export type Heading = (typeof HEADINGS)[number];

export interface Emphasis {
  readonly isBold?: boolean;
  readonly isItalic?: boolean;
  readonly isUnderlined?: boolean;
  readonly isStruck?: boolean;
  /** Only an address that is safe to open; of any other link the words stay. */
  readonly href?: string;
}

export interface TextSpan extends Emphasis {
  readonly text: string;
}

export interface ListRow {
  /** "2.1."; missing in a bulleted list. */
  readonly label?: string;
  /** How many lists stand around its own. */
  readonly depth: number;
  readonly isFirstOfItem: boolean;
}

/** All that is left of a document is a list of these: no markup of the author's can reach the page. */
export interface Paragraph {
  readonly tag?: 'p' | Heading;
  /** "left" and "right" are those of a left-to-right layout, in which the editor works. */
  readonly alignment?: TextAlign;
  readonly row?: ListRow;
  readonly spans: readonly TextSpan[];
}
