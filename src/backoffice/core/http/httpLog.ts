/*
 * Writes one log line per HTTP answer and keeps credentials out of it. `createLogId` gives an
 * exchange its number, the caller collects the times, and `logAnswer` puts both in front of the
 * answer. Headers pass through `maskHeaders` on the way to the log.
 */
import { Log, LogLevel } from '../../../core/log';
import type { HttpHeaders, HttpResponse } from '../../../platform/http';

/**
 * Matches any part of a name in any case, so `Set-Cookie` and `X-S-Session` both count. Without a
 * `g` flag, `test` keeps no position between calls.
 */
const SECRET_HEADER = /authorization|cookie|session|token|magic|drm/i;

let exchangeCount = 0;

/** Ties together the log lines of one exchange. */
export function createLogId(): string {
  return `#${++exchangeCount}`;
}

function headersToObject(headers: HttpHeaders): Record<string, string> {
  const record: Record<string, string> = {};
  headers.forEach((value, name) => {
    record[name] = value;
  });
  return record;
}

export function hasSecretHeader(headers: Readonly<Record<string, string>> = {}): boolean {
  return Object.keys(headers).some((name) => SECRET_HEADER.test(name));
}

export function maskHeaders(headers: Readonly<Record<string, string>>): Record<string, string> {
  // Works on a copy, since the headers passed in may still have to be sent with their real values.
  const masked = { ...headers };
  for (const name of Object.keys(masked)) if (SECRET_HEADER.test(name)) masked[name] = '***';
  return masked;
}

interface Exchange {
  readonly logId: string;
  readonly startMs: number;
  /** The rest of the time went into reading the answer. */
  readonly receivedMs: number;
  readonly secret?: boolean;
  readonly isExpected?: boolean;
}

export function logAnswer(
  tag: string,
  { status, statusText, headers }: HttpResponse,
  content: unknown,
  { logId, startMs, receivedMs, secret, isExpected }: Exchange,
): void {
  const level = isExpected ? LogLevel.DEBUG : LogLevel.ERROR;
  // Returns before any header is copied or masked. An unexpected answer counts as an error, an
  // expected one as debug output.
  if (level < Log.level()) return;
  // With a start at 1000, receipt at 1200 and the clock now at 1230, this reads "network 200 ms,
  // parsing 30 ms".
  const prefix = `${logId} (network ${receivedMs - startMs} ms, parsing ${Date.now() - receivedMs} ms)`;
  const message = secret ? 'Got secret response' : 'Got response';
  Log.log(
    level,
    tag,
    prefix,
    message,
    status,
    statusText,
    ...(secret ? [] : [maskHeaders(headersToObject(headers)), content]),
  );
}
