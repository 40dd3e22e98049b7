import type { Ref } from 'react';
import { memo, useEffect, useState } from 'react';
import type { EventObject } from '../../../model/media/EventObject';
import { preloadIcons } from '../../../ui/kit/icon/useDrawing';
import { prepareEventIcons } from '../../browse/info/mediaIcons';
import { TileIconsRow } from '../../browse/info/TileIcons';
import type { MediaIconsOptions } from '../../browse/info/tags';
import { iconsWithoutWatchList } from '../../browse/info/tags';
import { defaultIncludeTags } from '../defaultIncludeTags';

const includeIcons = iconsWithoutWatchList;
const options: MediaIconsOptions = { includeTags: defaultIncludeTags, includeIcons };

interface MarkSamplesProps {
  /** Given each time there are new ones to copy. */
  readonly ref: Ref<HTMLDivElement>;
}

/** Each mark of a programme once, for the cells to copy: they are no components, and look like all others. */
export const MarkSamples = memo(function MarkSamples({ ref }: MarkSamplesProps) {
  const [hasDrawings, setHasDrawings] = useState(false);
  useEffect(() => {
    void preloadIcons().then(() => setHasDrawings(true));
  }, []);
  if (!hasDrawings) return null;
  return (
    <div ref={ref} hidden>
      {defaultIncludeTags.map((type) => (
        <TileIconsRow key={type} className={`mark-${type}`} mediaIcons={{ tags: [{ type }] }} />
      ))}
      {includeIcons.map((type) => (
        <TileIconsRow key={type} className={`mark-${type}`} mediaIcons={{ icons: [type] }} />
      ))}
    </div>
  );
});

/** Those of one programme, as new elements. */
export function copyMarks(samples: HTMLElement | null, event: EventObject): Node[] {
  if (!samples) return [];
  const { tags, icons } = prepareEventIcons(event, { ...options, blocked: event.isBlocked() });
  return [...icons, ...tags.map(({ type }) => type)].flatMap(
    (type) => samples.querySelector(`.mark-${type}`)?.cloneNode(true) ?? [],
  );
}
