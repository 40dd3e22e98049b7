import { MWError } from '../core/errors';
import { MWErrorType } from '../core/errorTypes';
import { platformServices } from './platformServices';

const ELEMENT_NODE = 1;
const ATTRIBUTE_NODE = 2;

export interface XmlElement {
  readonly data: Element;
}

/** Lists are taken in order, however deep. Absent and false entries are skipped, so that a child can be conditional. */
export type XmlContent = XmlElement | Attr | Text | string | number | false | null | undefined | readonly XmlContent[];

/** Throws `ParsingError`. The parser's own message is left out: it may quote the text, secrets included. */
export function parseXmlString(text: string): XMLDocument {
  try {
    return platformServices.xml.parse(text);
  } catch {
    throw new MWError(MWErrorType.ParsingError, 'The text is not well-formed XML');
  }
}

/** Begins a message from the text of its root element. */
export const getXmlDoc = parseXmlString;

export function serializeXmlDoc(document: XMLDocument): string {
  return platformServices.xml.serialize(document);
}

export function createElement(document: XMLDocument, name: string, content?: XmlContent): XmlElement {
  // In the namespace of the root, or each element would be written with an `xmlns=""` that takes it out of it.
  const data = document.createElementNS(document.documentElement.namespaceURI, name);
  appendChild(data, content);
  return { data };
}

export function createAttr(document: XMLDocument, values: Readonly<Record<string, string | number | boolean>>): Attr[] {
  return Object.entries(values).map(([name, value]) =>
    Object.assign(document.createAttribute(name), { value: `${value}` }),
  );
}

function createText(document: XMLDocument, value: string | number | boolean): Text {
  return document.createTextNode(`${value}`);
}

export function appendChild(parent: Element, content: XmlContent): void {
  if (content == null || content === false) return;
  if (typeof content !== 'object') parent.appendChild(createText(parent.ownerDocument, content));
  else if ('nodeType' in content) {
    if (content.nodeType === ATTRIBUTE_NODE) parent.setAttributeNode(content as Attr);
    else parent.appendChild(content);
  } else if ('data' in content) parent.appendChild(content.data);
  else for (const item of content) appendChild(parent, item);
}

/**
 * The shape in which the back office answers JSON: attributes and children by their names, a repeated child as a
 * list. An element that has only text is that text; beside attributes or children the text is the member `Value`.
 */
export async function xml2json(text: string): Promise<Record<string, unknown>> {
  const root = parseXmlString(text).documentElement;
  return { [root.localName]: jsonOf(root) };
}

function jsonOf(element: Element): unknown {
  const members = new Map<string, unknown[]>();
  const add = (name: string, value: unknown) => members.get(name)?.push(value) ?? members.set(name, [value]);
  for (const { name, localName, value } of Array.from(element.attributes)) {
    if (!/^xmlns(:|$)/.test(name)) add(localName, value);
  }
  let text = '';
  for (const node of Array.from(element.childNodes)) {
    if (node.nodeType === ELEMENT_NODE) add((node as Element).localName, jsonOf(node as Element));
    else if (node.nodeName === '#text' || node.nodeName === '#cdata-section') text += node.nodeValue;
  }
  if (members.size === 0) return text;
  if (text.trim()) add('Value', text);
  return Object.fromEntries(Array.from(members, ([name, values]) => [name, values.length > 1 ? values : values[0]]));
}
