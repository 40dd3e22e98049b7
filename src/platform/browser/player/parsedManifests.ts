import type shaka from 'shaka-player';

/** By address. An address that is parsed again replaces the manifest of before. */
const wishes = new Map<string, (manifest: shaka.extern.Manifest) => void>();

/** The library keeps a manifest that it has read ahead to itself. Its parsers are the one place where it shows. */
export function watchParsers({ media, dash, hls }: typeof shaka): void {
  const parsers = { 'application/dash+xml': dash.DashParser, 'application/x-mpegurl': hls.HlsParser };
  for (const [mimeType, Parser] of Object.entries(parsers)) {
    media.ManifestParser.registerParserByMime(mimeType, () => {
      const parser: shaka.extern.ManifestParser = new Parser();
      const start = parser.start.bind(parser);
      parser.start = async (url, playerInterface) => {
        const manifest = await start(url, playerInterface);
        wishes.get(url)?.(manifest);
        wishes.delete(url);
        return manifest;
      };
      return parser;
    });
  }
}

/** Tells of the next manifest that is parsed from this address. Answers the function that gives up the wish. */
export function onManifest(url: string, listener: (manifest: shaka.extern.Manifest) => void): () => void {
  wishes.set(url, listener);
  return () => {
    if (wishes.get(url) === listener) wishes.delete(url);
  };
}
