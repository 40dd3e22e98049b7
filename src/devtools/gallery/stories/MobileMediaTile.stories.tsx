import { useState } from 'react';
import { HOUR_MS } from '../../../core/time';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { EventObject } from '../../../model/media/EventObject';
import type { MediaObject } from '../../../model/media/MediaObject';
import { useBrowseTheme } from '../../../screens/browse/browseTheme';
import { MobileMediaTile } from '../../../screens/browse/list/MobileMediaTile';
import { MediaMoreActionsPopup } from '../../../screens/browse/popups/MediaMoreActionsPopup';
import { dimensions } from '../../../ui/foundation/dimensions';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { sampleFilm } from '../sampleFilm';

const open = { isBlocked: () => false };

const eventIn = (hours: number) => {
  const start = new Date(Date.now() + hours * HOUR_MS);
  const film = sampleFilm('The Harbour at the Far End of the Northern Sea');
  return Object.assign(new EventObject(`${hours}`, '', film, start, new Date(+start + HOUR_MS), 'one'), open);
};

const ITEMS: readonly MediaObject[] = [
  Object.assign(new ChannelObject('one', 'Northern Lights', '', 1), open),
  eventIn(-0.5),
  Object.assign(eventIn(30), { isFirstShowing: true }),
  sampleFilm('Long Night'),
  sampleFilm('After Dark', { isLocked: true }),
];

const log = (name: string) => (media: MediaObject) => action(name)(media.id);

function List({ isAsked }: { readonly isAsked: boolean }) {
  const [selected, setSelected] = useState(isAsked ? ITEMS[1] : undefined);
  return (
    <div style={{ ...useBrowseTheme(), padding: dimensions.margins.large }}>
      {ITEMS.map((media) => (
        <MobileMediaTile
          key={media.id}
          media={media}
          onPress={log('onPress')}
          onStartPlayback={log('onStartPlayback')}
          onMoreActionsPress={setSelected}
        />
      ))}
      {selected && (
        <MediaMoreActionsPopup
          media={selected}
          onMoreInfo={log('onMoreInfo')}
          onRestart={log('onRestart')}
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
