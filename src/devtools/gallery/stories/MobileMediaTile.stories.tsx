/*
 * Renders one mobile tile per sample media object, plus the popup with more actions for the
 * selected one. A tile's onMoreActionsPress stores its media in state, which mounts the popup;
 * onClose sets the state back to undefined, which removes it. The remaining callbacks only log.
 */
import { useState } from 'react';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { MobileMediaTile } from '../../../screens/browse/list/MobileMediaTile';
import { MediaMoreActionsPopup } from '../../../screens/browse/popups/MediaMoreActionsPopup';
import { dimensions } from '../../../ui/foundation/dimensions';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { fakeCatalog, sampleMedia } from '../sampleMedia';

/**
 * Curried, so log('onPlay') is itself a handler; it logs the id of the media it gets, not the
 * whole object.
 */
const log = (name: string) => (media: MediaObject) => action(name)(media.id);

function List({ isAsked }: { readonly isAsked: boolean }) {
  // The fake catalog is set up before the samples are requested, and neither happens at import
  // time.
  const items = useLazyValue(() => {
    fakeCatalog();
    return sampleMedia();
  });
  // isAsked counts on the first render only. It starts the popup open for the film, and closing it
  // later isn't undone by the flag.
  const [selected, setSelected] = useState<MediaObject | undefined>(isAsked ? items.film : undefined);
  return (
    <div style={{ ...useBrowseTheme(), padding: dimensions.margins.large }}>
      {Object.entries(items).map(([name, media]) => (
        <MobileMediaTile
          key={name}
          media={media}
          showEpisodeTitle={false}
          onPress={log('onPress')}
          onStartPlayback={log('onStartPlayback')}
          onMoreActionsPress={setSelected}
        />
      ))}
      {selected && (
        <MediaMoreActionsPopup
          media={selected}
          onMoreInfo={log('onMoreInfo')}
          onPlay={log('onPlay')}
          onClose={() => setSelected(undefined)}
        />
      )}
    </div>
  );
}

export default defineStories({
  component: List,
  args: { isAsked: false },
  stories: { Default: {}, 'More actions': { isAsked: true } },
});
