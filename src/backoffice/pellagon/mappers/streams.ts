import type { Fields } from '../../../core/lenient';
import { recordsOf, textOf } from '../../../core/lenient';
import { modelContext } from '../../../model/ModelContext';
import { PlaybackStreamObject } from '../../../model/media/PlaybackStreamObject';

/** The device's own names of the formats. */
const TYPES: Readonly<Record<string, string>> = { hls: 'hls', ahls: 'hls', dash: 'dash', dash_x: 'dash' };

class PellagonPlaybackStreamObject extends PlaybackStreamObject {
  constructor(
    url: string,
    private readonly container: string,
    /** Absent: it is not protected. */
    readonly encKeyId: string | undefined,
  ) {
    super(url, TYPES[container] ?? '', url);
  }

  get isExtended(): boolean {
    return this.container === 'dash_x';
  }
}

function streamFromJson({ url, container, encKeyId }: Fields): PellagonPlaybackStreamObject {
  return new PellagonPlaybackStreamObject(textOf(url), textOf(container).toLowerCase(), textOf(encKeyId) || undefined);
}

/** From a list of sources, the one that this device plays; nothing where it plays none. */
export function selectStream(
  json: unknown,
  { prefersExtended = false } = {},
): { readonly url: string; readonly encKeyId?: string } | undefined {
  const streams = recordsOf(json).map(streamFromJson);
  const extended = prefersExtended ? streams.filter(({ isExtended }) => isExtended) : [];
  const selected = modelContext.selectSupportedStream([...extended, ...streams]);
  return streams.find((stream) => stream === selected);
}
