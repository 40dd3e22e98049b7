import type shaka from 'shaka-player';

export interface ManifestWish {
  readonly url: string;
  manifest?: shaka.extern.Manifest;
}

let openWish: ManifestWish | undefined;

/** The library keeps a manifest that it has read ahead to itself. Its parsers are the one place where it shows. */
export function watchParsers({ media, dash, hls }: typeof shaka): void {
  const parsers = { 'application/dash+xml': dash.DashParser, 'application/x-mpegurl': hls.HlsParser };
  for (const [mimeType, Parser] of Object.entries(parsers)) {
    media.ManifestParser.registerParserByMime(mimeType, () => {
      const parser: shaka.extern.ManifestParser = new Parser();
      const start = parser.start.bind(parser);
      parser.start = async (url, playerInterface) => {
        const manifest = await start(url, playerInterface);
        if (openWish?.url === url) {
          openWish.manifest = manifest;
          openWish = undefined;
        }
        return manifest;
      };
      return parser;
    });
  }
}

/** Fills in the manifest when that address has been parsed. A newer wish replaces an older one that is still open. */
export function expectManifest(wish: ManifestWish): void {
  openWish = wish;
}
