import type { XmlService } from '../xml';

export const browserXml: XmlService = {
  parse(text) {
    const parsed = new DOMParser().parseFromString(text, 'text/xml');
    // A browser does not throw: it writes its complaint into the document.
    if (parsed.querySelector('parsererror')) throw new SyntaxError('The text is not well-formed XML');
    return parsed;
  },
  serialize: (document) => new XMLSerializer().serializeToString(document),
};
