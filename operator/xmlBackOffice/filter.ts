import { HttpStatus } from '../../src/backoffice/core/http/httpVocabulary';
import { makeArray } from '../../src/core/lists';
import { Refusal } from '../server/jsonReply';
import { isRecord } from '../server/request';

/** Of one resource: a text, a number, a switch, a `Date`, a list of entries, or for a relation how many it holds. */
export type ReadField = (name: string) => unknown;

export type Condition = (read: ReadField) => boolean;

interface Language {
  readonly nowMs: number;
  /** As the resource calls it. Throws for what it doesn't have. */
  readonly resolveName: (name: string) => string;
}

const TOKEN = /\s*(&&|\|\||[=!<>]=|[<>^()[\]!]|"[^"]*"|now\(\)|[^\s&|=!<>^()[\]"]+)/gy;
const SYMBOL = /^[&|=!<>^()[\]]/;

/** By how the value stands to what it is compared with; not a number where the two can't be compared. */
const OPERATORS: Readonly<Record<string, (order: number) => boolean>> = {
  '==': (order) => order === 0,
  '!=': (order) => order !== 0,
  '<': (order) => order < 0,
  '<=': (order) => order <= 0,
  '>': (order) => order > 0,
  '>=': (order) => order >= 0,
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
    return (read) => alternatives.some((holds) => holds(read));
  }

  private readTerms(): Condition {
    const terms = [this.readTerm()];
    while (this.skip('&&')) terms.push(this.readTerm());
    return (read) => terms.every((holds) => holds(read));
  }

  private readTerm(): Condition {
    if (this.skip('!')) {
      const holds = this.readTerm();
      return (read) => !holds(read);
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
    const holds = this.readGroup(']');
    return (read) => makeArray(read(list)).some((entry) => holds((name) => (name === list ? entry : read(name))));
  }

  private readAbsence(word: string): Condition {
    if (word !== 'isnull') this.fail();
    const [name, member] = this.resolve(this.takeWord());
    this.expect(')');
    return (read) => makeArray(read(name)).every((entry) => member && memberOf(entry, member) === undefined);
  }

  /** A list fits if one of its entries does. */
  private readComparison(path: string): Condition {
    const [name, member = 'value'] = this.resolve(path);
    const operator = this.tokens[this.position++] ?? '';
    const wanted = this.takeWord();
    const fits = operator === '^' ? contains(wanted) : this.compares(operator, wanted);
    return (read) => {
      const value = read(name);
      return Array.isArray(value)
        ? value.some((entry) => fits(memberOf(entry, member)))
        : fits(memberOf(value, member));
    };
  }

  private compares(operator: string, wanted: string): (value: unknown) => boolean {
    const judge = OPERATORS[operator] ?? this.fail();
    const isNow = wanted === 'now()';
    const text = wanted.replaceAll('"', '');
    const timeMs = isNow ? this.language.nowMs : Date.parse(text);
    return (value) => judge(orderOf(value, text, timeMs));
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

function contains(word: string): (value: unknown) => boolean {
  const wanted = word.replaceAll('"', '').toLowerCase();
  return (value) => typeof value === 'string' && value.toLowerCase().includes(wanted);
}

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
