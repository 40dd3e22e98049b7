import { Parser } from 'htmlparser2';
import { isSafeLink } from '../../../../platform/outsideLinks';
import type { TextAlign } from '../../../foundation/text/reverseTextAlign';
import { createListLabeller } from './listLabels';
import type { Emphasis, Paragraph, TextSpan } from './paragraphs';
import { HEADINGS } from './paragraphs';

const EMPHASES = new Map<string, Emphasis>([
  ['b', { isBold: true }],
  ['strong', { isBold: true }],
  ['i', { isItalic: true }],
  ['em', { isItalic: true }],
  ['u', { isUnderlined: true }],
  ['s', { isStruck: true }],
  ['strike', { isStruck: true }],
  ['del', { isStruck: true }],
]);
const PARAGRAPH_TAGS = ['p', ...HEADINGS] as const;
const BLOCK_TAGS = new Set([
  ...PARAGRAPH_TAGS,
  ...'ul ol li div blockquote pre hr section article header footer dl dt dd table tr th td'.split(' '),
]);
/** Their content is not for reading. Of any other unknown element the text stays. */
const SILENT_TAGS = new Set('script style head title template iframe object svg math select textarea'.split(' '));
const ALIGNMENTS: readonly TextAlign[] = ['left', 'right', 'center', 'justify'];
const WHITE_SPACE = /[ \t\n\r\f]+/g;
/** Deeper lists would leave no room for their text. */
const MAX_LIST_DEPTH = 4;

/** What an element hands down to its content. */
interface Scope extends Pick<Paragraph, 'tag' | 'alignment'> {
  readonly emphasis: Emphasis;
  readonly listCount: number;
  readonly isSilent?: boolean;
  readonly collapsesSpace?: boolean;
  /** Only directly inside a numbered list. */
  readonly nextLabel?: (itemClasses: readonly string[]) => string;
  readonly item?: { readonly label?: string; hasRow: boolean };
}

function enter(outer: Scope, name: string, attributes: Record<string, string>): Scope {
  const classes = attributes.class?.split(WHITE_SPACE) ?? [];
  const href = name === 'a' && attributes.href?.trim();
  const link = href && isSafeLink(href) ? { href } : undefined;
  const isItem = name === 'li';
  return {
    tag: PARAGRAPH_TAGS.find((tag) => tag === name) ?? (isItem ? undefined : outer.tag),
    alignment: ALIGNMENTS.find((side) => classes.includes(`ql-align-${side}`)) ?? outer.alignment,
    emphasis: { ...outer.emphasis, ...EMPHASES.get(name), ...link },
    listCount: outer.listCount + Number(name === 'ol' || name === 'ul'),
    isSilent: outer.isSilent || SILENT_TAGS.has(name),
    collapsesSpace:
      !classes.includes('ql-white-space-pre') && (classes.includes('ql-white-space-normal') || outer.collapsesSpace),
    nextLabel: name === 'ol' ? createListLabeller() : undefined,
    item: isItem ? { label: outer.nextLabel?.(classes), hasRow: false } : outer.item,
  };
}

function toParagraph({ tag, alignment, item, listCount }: Scope, spans: readonly TextSpan[]): Paragraph {
  if (!item) return { tag, alignment, spans };
  const depth = Math.min(MAX_LIST_DEPTH, Math.max(0, listCount - 1));
  const row = { label: item.label, depth, isFirstOfItem: !item.hasRow };
  item.hasRow = true;
  return { tag, alignment, row, spans };
}

function collapseSpace(text: string, before?: TextSpan): string {
  const collapsed = text.replace(WHITE_SPACE, ' ');
  return !before || /[ \n]$/.test(before.text) ? collapsed.replace(/^ /, '') : collapsed;
}

/** Reads the editor's HTML, however broken or deeply nested. Only the tags and classes named here have an effect. */
export function parseRichText(html: string): Paragraph[] {
  const paragraphs: Paragraph[] = [];
  const outerScopes: Scope[] = [];
  let scope: Scope = { emphasis: {}, listCount: 0 };
  let spans: TextSpan[] = [];
  let hasBreak = false;
  // The parser cuts a text at each entity, which would make several links of one.
  let run = '';

  function endParagraph(): void {
    // White space between blocks only lays the source out. The editor's empty line is a paragraph with a break.
    if (hasBreak || spans.some(({ text }) => text.replace(WHITE_SPACE, ''))) paragraphs.push(toParagraph(scope, spans));
    spans = [];
    hasBreak = false;
  }

  function addText(text: string): void {
    if (text) spans.push({ ...scope.emphasis, text });
  }

  function endRun(): void {
    addText(scope.collapsesSpace ? collapseSpace(run, spans[spans.length - 1]) : run);
    run = '';
  }

  new Parser({
    onopentag(name, attributes) {
      endRun();
      if (BLOCK_TAGS.has(name) && !scope.isSilent) endParagraph();
      if (name === 'br' && !scope.isSilent) {
        addText('\n');
        hasBreak = true;
      }
      outerScopes.push(scope);
      scope = enter(scope, name, attributes);
    },
    ontext(text) {
      if (!scope.isSilent) run += text;
    },
    onclosetag(name) {
      endRun();
      if (BLOCK_TAGS.has(name) && !scope.isSilent) endParagraph();
      scope = outerScopes.pop() ?? scope;
    },
  }).end(html);
  endRun();
  endParagraph();
  return paragraphs;
}
