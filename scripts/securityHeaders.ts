import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';

/** What a content security policy must name, or these scripts of the page don't run. */
export function hashInlineScripts(page: string): string {
  const scripts = Array.from(page.matchAll(/<script>(.*?)<\/script>/gs), ([, script = '']) => script);
  return scripts.map((script) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`).join(' ');
}

/** Those that the guide tells operators to copy, so that each journey proves them. Nothing on loopback has HTTPS. */
export function readSecurityHeaders(page: string, scriptHosts: readonly string[]): Map<string, string> {
  const guide = readFileSync(new URL('../docs/deploy.md', import.meta.url), 'utf8');
  const headers = /```http\n(Content-Security-Policy: .*?)```/s.exec(guide)?.[1];
  if (!headers) throw new Error('docs/deploy.md has no headers to copy');
  const local = headers
    .replaceAll(' https:', ' http:')
    .replaceAll(' wss:', ' ws:')
    .replace('; upgrade-insecure-requests', '')
    .replace('HASHES', [hashInlineScripts(page), ...scriptHosts].join(' '));
  return new Map(Array.from(local.matchAll(/^(\S+): (.+)$/gm), ([, name = '', value = '']) => [name, value]));
}
