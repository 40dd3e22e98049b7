import type { HttpHeaders } from '../../../platform/http';

const SECRET_HEADER = /authorization|cookie|session|token|magic|drm/i;

let exchangeCount = 0;

/** Ties together the log lines of one exchange. */
export function createLogId(): string {
  return `#${++exchangeCount}`;
}

export function headersToObject(headers: HttpHeaders): Record<string, string> {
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
  const masked = { ...headers };
  for (const name of Object.keys(masked)) if (SECRET_HEADER.test(name)) masked[name] = '***';
  return masked;
}
