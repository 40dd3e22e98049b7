/** Every value is a constant of ours or a number, so nothing needs escaping. */
export type Attributes = Record<string, string | number>;

export function element(name: string, attributes: Attributes, children: string[] = []): string {
  const opening = [name, ...Object.entries(attributes).map(([key, value]) => `${key}="${value}"`)].join(' ');
  return children.length === 0 ? `<${opening}/>` : [`<${opening}>`, ...children, `</${name}>`].join('\n');
}

export function xmlDocument(root: string): string {
  return `<?xml version="1.0" encoding="UTF-8"?>\n${root}\n`;
}
