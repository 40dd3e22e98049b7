export interface XmlService {
  /** Throws on text that is not well formed. */
  parse(text: string): XMLDocument;
  serialize(document: XMLDocument): string;
}
