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

let currentLevel = defaultLogLevel;

function log(level: LogLevel, tag: string, ...values: unknown[]): void {
  if (level < currentLevel) return;
  const method = level >= LogLevel.ERROR ? 'error' : level === LogLevel.WARN ? 'warn' : 'log';
  console[method](`(${tag})`, ...values);
}

function at(level: LogLevel): (tag: string, ...values: unknown[]) => void {
  return (tag, ...values) => log(level, tag, ...values);
}

/** Pass the tag, a fixed English message, then the values as they are: nothing is rendered while its level is off. */
export const Log = {
  debug: at(LogLevel.DEBUG),
  profiler: at(LogLevel.PROFILER),
  info: at(LogLevel.INFO),
  warn: at(LogLevel.WARN),
  error: at(LogLevel.ERROR),
  log,
  level: (): LogLevel => currentLevel,
  setLogLevel(level: LogLevel): void {
    currentLevel = level;
  },
};
