export enum LogLevel {
  DEBUG = 0,
  PROFILER = 1,
  INFO = 2,
  WARN = 3,
  ERROR = 4,
  SILENT = 5,
}

/** A television's console keeps every logged object alive, so a release says only what went wrong. */
export const defaultLogLevel = LogLevel.WARN;

const LONGEST_TEXT = 4000;

export interface LogLine {
  readonly atMs: number;
  readonly level: LogLevel;
  readonly tag: string;
  readonly values: readonly unknown[];
}

/** Until a record takes over. The very first lines tell how the start went; of all others the newest stay. */
const heldLines: LogLine[] = [];
const MOST_HELD_LINES = 500;
const FIRST_LINES = 50;
let record = (line: LogLine): void => {
  heldLines.push(line);
  if (heldLines.length > MOST_HELD_LINES) heldLines.splice(FIRST_LINES, 1);
};

let currentLevel = defaultLogLevel;
let isLimited = true;

function limited(value: unknown): unknown {
  return typeof value === 'string' && value.length > LONGEST_TEXT ? `${value.slice(0, LONGEST_TEXT)}…` : value;
}

function log(level: LogLevel, tag: string, ...values: unknown[]): void {
  if (level < currentLevel) return;
  const method = level >= LogLevel.ERROR ? 'error' : level === LogLevel.WARN ? 'warn' : 'log';
  try {
    if (isLimited) values = values.map(limited);
    console[method](`(${tag})`, ...values);
    record({ atMs: Date.now(), level, tag, values });
  } catch {
    // Whoever renders the values can fail on one, and there is nowhere left to say so.
  }
}

function at(level: LogLevel): (tag: string, ...values: unknown[]) => void {
  return (tag, ...values) => log(level, tag, ...values);
}

/** Pass the tag, a fixed English message, then the values as they are: nothing is rendered while its level is off. */
export const Log = {
  trace: at(LogLevel.DEBUG),
  debug: at(LogLevel.DEBUG),
  profiler: at(LogLevel.PROFILER),
  info: at(LogLevel.INFO),
  warn: at(LogLevel.WARN),
  error: at(LogLevel.ERROR),
  /** For test automation, which finds its lines by their mark. */
  ta: (tag: string, ...values: unknown[]) => log(LogLevel.INFO, tag, '[TA]', ...values),
  log,
  level: (): LogLevel => currentLevel,
  setLogLevel(level: LogLevel): void {
    currentLevel = level;
  },
  /** All lines of this run go to `next` as well. */
  recordBy(next: (line: LogLine) => void): void {
    record = next;
    heldLines.splice(0).forEach(next);
  },
  /** While it is on, a very long text is cut. */
  setLimitEnabled(isEnabled: boolean): void {
    isLimited = isEnabled;
  },
};

/** For `catch`, where a failure is worth a line but is the caller's to handle. */
export function logAndRethrow(tag: string, message: string): (error: unknown) => never {
  return (error) => {
    Log.error(tag, message, error);
    throw error;
  };
}
