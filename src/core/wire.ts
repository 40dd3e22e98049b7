import { MWError } from './errors';
import { MWErrorType } from './errorTypes';
import { Log } from './log';

/** Outside data that is not what it must be. The message names the field: "event.startTime: expected a time". */
export class WireError extends MWError {
  constructor(path: string, problem: string) {
    super(MWErrorType.BOBadResponse, `${path}: ${problem}`);
  }
}

export function isRecord(value: unknown): value is Readonly<Record<string, unknown>> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

export function readRecord(json: unknown, path: string): WireRecord {
  if (!isRecord(json)) throw new WireError(path, 'expected a record');
  return new WireRecord(json, path);
}

export function readList(json: unknown, path: string): readonly unknown[] {
  if (!Array.isArray(json)) throw new WireError(path, 'expected a list');
  return json;
}

/** Leaves out the items that can't be read or that `read` declines: one broken item must not lose the list. */
export function readEach<Item>(json: unknown, path: string, read: (item: unknown) => Item | undefined): Item[] {
  const items: Item[] = [];
  for (const itemJson of readList(json, path)) {
    try {
      const item = read(itemJson);
      if (item !== undefined) items.push(item);
    } catch (error) {
      if (!(error instanceof WireError)) throw error;
      Log.warn('Wire', 'Item left out of', path, error);
    }
  }
  return items;
}

type Convert<Value> = (value: unknown) => Value | undefined;

const asText: Convert<string> = (value) => (typeof value === 'string' ? value : undefined);
const asFlag: Convert<boolean> = (value) => (typeof value === 'boolean' ? value : undefined);
const asId: Convert<string> = (value) => asText(value) || asNumber(value)?.toString();

/** Also of a text such as "3600". An empty one is no number: what costs "" isn't free. */
export function asNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
}

const TIME_WITHOUT_ZONE = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d(:\d\d(\.\d+)?)?)$/;
/** Such as "+0200". Older Safari reads only "+02:00". */
const OFFSET_WITHOUT_COLON = /^(.{16,}[+-]\d\d)(\d\d)$/;

/** What names no zone is UTC. `Date.parse` would take it for the device's own time. */
export function asTimeMs(value: unknown): number | undefined {
  const text = asText(value) ?? '';
  return asNumber(Date.parse(text.replace(TIME_WITHOUT_ZONE, '$1T$2Z').replace(OFFSET_WITHOUT_COLON, '$1:$2')));
}

/** Reads one record of an answer. The `optional…` readers accept an absent or null field, but not a wrong one. */
export class WireRecord {
  constructor(
    readonly fields: Readonly<Record<string, unknown>>,
    private readonly path: string,
  ) {}

  has(name: string): boolean {
    return this.fields[name] != null;
  }

  text(name: string): string {
    return this.read(name, asText, 'a text');
  }

  optionalText(name: string): string | undefined {
    return this.has(name) ? this.text(name) : undefined;
  }

  /** Back offices send an id as a text or as a number. */
  id(name: string): string {
    return this.read(name, asId, 'an id');
  }

  optionalId(name: string): string | undefined {
    return this.has(name) && this.fields[name] !== '' ? this.id(name) : undefined;
  }

  number(name: string): number {
    return this.read(name, asNumber, 'a number');
  }

  optionalNumber(name: string): number | undefined {
    return this.has(name) ? this.number(name) : undefined;
  }

  optionalFlag(name: string): boolean | undefined {
    return this.has(name) ? this.read(name, asFlag, 'true or false') : undefined;
  }

  timeMs(name: string): number {
    return this.read(name, asTimeMs, 'a time');
  }

  /** An empty text counts as no time. */
  optionalDate(name: string): Date | undefined {
    return this.has(name) && this.fields[name] !== '' ? new Date(this.timeMs(name)) : undefined;
  }

  record(name: string): WireRecord {
    return readRecord(this.fields[name], `${this.path}.${name}`);
  }

  optionalRecord(name: string): WireRecord | undefined {
    return this.has(name) ? this.record(name) : undefined;
  }

  /** As `readEach`; an absent list is an empty one. */
  each<Item>(name: string, read: (item: unknown) => Item | undefined): Item[] {
    return this.has(name) ? readEach(this.fields[name], `${this.path}.${name}`, read) : [];
  }

  texts(name: string): string[] {
    return this.each(name, asText);
  }

  error(name: string, problem: string): WireError {
    return new WireError(`${this.path}.${name}`, problem);
  }

  private read<Value>(name: string, convert: Convert<Value>, expected: string): Value {
    const value = convert(this.fields[name]);
    if (value === undefined) throw this.error(name, `expected ${expected}`);
    return value;
  }
}
