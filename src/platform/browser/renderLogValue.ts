/** What must not leave the device, though somebody may log the record around it. */
const SECRET_NAME = /(^pin|Pin|PIN|[Pp]assword|[Tt]oken|[Ss]ecret|[Aa]uthorization|[Cc]ookie)$/;

/** Any value as a text of about `limit` characters at most: an answer can have megabytes, and a record lead to all others. */
export function renderLogValue(value: unknown, limit: number): string {
  const parents: object[] = [];
  let left = limit;
  const take = (text: string) => {
    left -= text.length;
    return text;
  };
  const render = (part: unknown): string => {
    if (typeof part === 'string') return take(JSON.stringify(part.slice(0, Math.max(left, 0))));
    // As a text it would be all of its source.
    if (typeof part === 'function') return take('(function)');
    if (typeof part !== 'object' || part === null) return take(String(part));
    if (part instanceof Date) return take(String(part.toJSON()));
    if (parents.includes(part)) return '(above)';
    if (part instanceof Map || part instanceof Set) return render([...part]);
    if (ArrayBuffer.isView(part)) return `(${part.byteLength} bytes)`;

    parents.push(part);
    const isList = Array.isArray(part);
    const members: string[] = [];
    for (const name of isList ? part.keys() : Object.keys(part)) {
      const member = (part as Readonly<Record<string, unknown>>)[name];
      if (left <= 0) {
        members.push('…');
        break;
      }
      const text = typeof member === 'string' && SECRET_NAME.test(String(name)) ? '***' : render(member);
      members.push(isList ? text : `${take(String(name))}: ${text}`);
    }
    parents.pop();
    const list = isList ? `[${members.join(', ')}]` : `{${members.join(', ')}}`;
    if (!(part instanceof Error)) return list;
    return take(part.stack ?? String(part)) + (members.length > 0 ? ` ${list}` : '');
  };
  return typeof value === 'string' ? value : render(value);
}
