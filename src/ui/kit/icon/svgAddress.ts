/** What an image element needs to show `svg`, which is a document's text or already an address. */
export function toSvgAddress(svg: string): string {
  const text = svg.trim();
  if (!text.startsWith('<')) return text;
  // Inside a page the namespace may be left out, but an image without it stays blank.
  const document = text.replace(/<svg(?![^>]*\sxmlns\s*=)/, '<svg xmlns="http://www.w3.org/2000/svg"');
  return `data:image/svg+xml,${encodeURIComponent(document)}`;
}
