/*
 * Opens the event selector on a film offered both as scheduled showings and as the film itself.
 * The showings point to channels by id, and a replaced catalog lookup resolves those ids to the
 * sample channels.
 */
import { mw } from '../../../core/mw';
import { HOUR_MS } from '../../../core/time';
import { ChannelObject } from '../../../model/media/ChannelObject';
import { EventObject } from '../../../model/media/EventObject';
import { isEvent } from '../../../model/media/guards';
import { EventSelector } from '../../../screens/browse/popups/EventSelector';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { Opener } from '../Opener';
import { sampleFilm } from '../sampleFilm';

const CHANNELS = ['Northern Lights', 'Harbour One', 'Cinema'].map((name) => new ChannelObject(name, name, '', 1));

/**
 * Start times are hours from module load, and channels repeat every three: the 50 hour showing, at
 * index 3, is back on Northern Lights. The 3 hour one is a first showing and the 26 hour one is
 * blocked.
 */
const SHOWINGS = [0, 3, 26, 50, 75, 300].map((hours, index) => {
  const start = new Date(Date.now() + hours * HOUR_MS);
  const channelId = CHANNELS[index % CHANNELS.length]?.id;
  const showing = new EventObject(`${hours}`, 'Film', sampleFilm('Film'), start, new Date(+start + HOUR_MS), channelId);
  return Object.assign(showing, { isFirstShowing: index === 1, isBlocked: () => index === 2 });
});

function Story() {
  // Assigned before the selector is returned, so its lookups find these channels.
  mw.catalog.getChannelById = (id) => CHANNELS.find((channel) => channel.id === id);
  return (
    <Opener>
      {(close) => (
        <EventSelector
          title="Where to watch"
          sources={[...SHOWINGS, sampleFilm('Film')]}
          onSelect={(source) => action('onSelect')(isEvent(source) ? source.channelId : source.name)}
          onClose={close}
        />
      )}
    </Opener>
  );
}

export default defineStories({ component: Story, args: {}, stories: { Default: {} } });
