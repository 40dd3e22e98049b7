export const HEADINGS = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const;

export type Heading = (typeof HEADINGS)[number];

/** "left" and "right" are those of a left-to-right layout, in which the editor works. */
export type Alignment = 'left' | 'right' | 'center' | 'justify';

export interface Emphasis {
  readonly isBold?: boolean;
  readonly isItalic?: boolean;
  readonly isUnderlined?: boolean;
  readonly isStruck?: boolean;
  /** As the author wrote it, so it may be a script address. */
  readonly href?: string;
}

export interface Span extends Emphasis {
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
  readonly alignment?: Alignment;
  readonly row?: ListRow;
  readonly spans: readonly Span[];
}
