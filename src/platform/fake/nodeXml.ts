import type { Node } from '@xmldom/xmldom';
import { DOMParser, onErrorStopParsing, XMLSerializer } from '@xmldom/xmldom';
import type { XmlService } from '../xml';

/** Node has no document model. This one lacks the selectors and `innerHTML`. */
export const nodeXml: XmlService = {
  parse: (text) =>
    new DOMParser({ onError: onErrorStopParsing }).parseFromString(text, 'text/xml') as unknown as XMLDocument,
  serialize: (document) => new XMLSerializer().serializeToString(document as unknown as Node),
};
