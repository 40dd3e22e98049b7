import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { makeArray } from '../../src/core/lists';
import { Refusal } from '../server/jsonReply';
import { isRecord } from '../server/request';

/** Of one resource: a text, a number, a switch, a `Date`, a list of entries, or for a relation how many it holds. */
export type ReadField = (name: string) => unknown;

export interface Condition {
  readonly holds: (read: ReadField) => boolean;
  /** What airs at other times can't fit, so nobody has to look for it. */
  readonly span: Span;
}

/** Of time. */
export interface Span {
  readonly fromMs: number;
  readonly toMs: number;
}

export const ALWAYS: Span = { fromMs: Number.NEGATIVE_INFINITY, toMs: Number.POSITIVE_INFINITY };

interface Language {
  readonly nowMs: number;
  /** As the resource calls it. Throws for what it doesn't have. */
  readonly resolveName: (name: string) => string;
}

const TOKEN = /\s*(&&|\|\||[=!<>]=|[<>^()[\]!]|"[^"]*"|now\(\)|[^\s&|=!<>^()[\]"]+)/gy;
const SYMBOL = /^[&|=!<>^()[\]]/;

type Judge = (value: unknown, text: string, timeMs: number) => boolean;

const OPERATORS: Readonly<Record<string, Judge>> = {
  '==': (...compared) => orderOf(...compared) === 0,
  '!=': (...compared) => orderOf(...compared) !== 0,
  '<': (...compared) => orderOf(...compared) < 0,
  '<=': (...compared) => orderOf(...compared) <= 0,
  '>': (...compared) => orderOf(...compared) > 0,
  '>=': (...compared) => orderOf(...compared) >= 0,
  /** Contains the text. */
  '^': (value, text) => typeof value === 'string' && value.toLowerCase().includes(text.toLowerCase()),
};

/** Such as `Contents>0&&(isnull(Ratings)||[Ratings.authority=="CRB"&&Ratings.Value=="7"])`. */
export function parseFilter(text: string, language: Language): Condition {
  return new FilterReader(text, language).read();
}

class FilterReader {
  private readonly tokens: readonly string[];
  private position = 0;

  constructor(
    private readonly text: string,
    private readonly language: Language,
  ) {
    this.tokens = this.split();
  }

  read(): Condition {
    const condition = this.readAlternatives();
    if (this.position < this.tokens.length) this.fail();
    return condition;
  }

  private readAlternatives(): Condition {
    const alternatives = [this.readTerms()];
    while (this.skip('||')) alternatives.push(this.readTerms());
    return {
      holds: (read) => alternatives.some(({ holds }) => holds(read)),
      span: {
        fromMs: Math.min(...alternatives.map(({ span }) => span.fromMs)),
        toMs: Math.max(...alternatives.map(({ span }) => span.toMs)),
      },
    };
  }

  private readTerms(): Condition {
    const terms = [this.readTerm()];
    while (this.skip('&&')) terms.push(this.readTerm());
    return allOf(terms);
  }

  private readTerm(): Condition {
    if (this.skip('!')) {
      const { holds } = this.readTerm();
      return { holds: (read) => !holds(read), span: ALWAYS };
    }
    if (this.skip('(')) return this.readGroup(')');
    if (this.skip('[')) return this.readEntry();
    const word = this.takeWord();
    return this.skip('(') ? this.readAbsence(word) : this.readComparison(word);
  }

  private readGroup(end: string): Condition {
    const condition = this.readAlternatives();
    this.expect(end);
    return condition;
  }

  /** One entry of a list has to fit all of it. */
  private readEntry(): Condition {
    const [list] = this.resolve(this.tokens[this.position] ?? '');
    const { holds } = this.readGroup(']');
    const holdsFor = (read: ReadField, entry: unknown) => holds((name) => (name === list ? entry : read(name)));
    return { holds: (read) => makeArray(read(list)).some((entry) => holdsFor(read, entry)), span: ALWAYS };
  }

  private readAbsence(word: string): Condition {
    if (word !== 'isnull') this.fail();
    const [name, member] = this.resolve(this.takeWord());
    this.expect(')');
    const isAbsent = (entry: unknown) => member !== undefined && memberOf(entry, member) === undefined;
    return { holds: (read) => makeArray(read(name)).every(isAbsent), span: ALWAYS };
  }

  /** A list fits if one of its entries does. */
  private readComparison(path: string): Condition {
    const [name, member = 'value'] = this.resolve(path);
    const operator = this.tokens[this.position++] ?? '';
    const text = this.takeWord().replaceAll('"', '');
    const timeMs = text === 'now()' ? this.language.nowMs : Date.parse(text);
    const judge = OPERATORS[operator] ?? this.fail();
    const fits = (entry: unknown) => judge(memberOf(entry, member), text, timeMs);
    return {
      holds(read) {
        const value = read(name);
        return Array.isArray(value) ? value.some(fits) : fits(value);
      },
      span: /^Availability(Start|End)$/.test(name) ? spanOf(operator, timeMs) : ALWAYS,
    };
  }

  private resolve(path: string): [name: string, member?: string] {
    const [name = '', member] = path.split('.');
    return [this.language.resolveName(name), member?.toLowerCase()];
  }

  private split(): string[] {
    const matches = [...this.text.matchAll(TOKEN)];
    if (matches.map(([whole]) => whole).join('') !== this.text.trimEnd()) this.fail();
    return matches.map(([, token = '']) => token);
  }

  private skip(token: string): boolean {
    const isNext = this.tokens[this.position] === token;
    if (isNext) this.position++;
    return isNext;
  }

  private expect(token: string): void {
    if (!this.skip(token)) this.fail();
  }

  private takeWord(): string {
    const token = this.tokens[this.position++];
    return token === undefined || SYMBOL.test(token) ? this.fail() : token;
  }

  private fail(): never {
    throw new Refusal(HttpStatus.BadRequest, `Not a filter: ${this.text}`);
  }
}

export function allOf(conditions: readonly Condition[]): Condition {
  return {
    holds: (read) => conditions.every(({ holds }) => holds(read)),
    span: {
      fromMs: Math.max(ALWAYS.fromMs, ...conditions.map(({ span }) => span.fromMs)),
      toMs: Math.min(ALWAYS.toMs, ...conditions.map(({ span }) => span.toMs)),
    },
  };
}

/** What begins or ends before a time isn't on after it. */
function spanOf(operator: string, timeMs: number): Span {
  if (operator[0] === '<') return { ...ALWAYS, toMs: timeMs + 1 };
  return operator[0] === '>' ? { ...ALWAYS, fromMs: timeMs - 1 } : ALWAYS;
}

/** How the value stands to the text; not a number where the two can't be compared. */
function orderOf(value: unknown, text: string, timeMs: number): number {
  if (value instanceof Date) return value.getTime() - timeMs;
  if (typeof value === 'number') return value - Number(text);
  if (typeof value === 'boolean') return Number(value) - ['false', 'true'].indexOf(text.toLowerCase());
  if (typeof value !== 'string') return Number.NaN;
  return value === text ? 0 : value < text ? -1 : 1;
}

/** What is no record is its own value. */
function memberOf(entry: unknown, member: string): unknown {
  if (!isRecord(entry) || entry instanceof Date) return entry;
  return Object.entries(entry).find(([name]) => name.toLowerCase() === member)?.[1];
}
