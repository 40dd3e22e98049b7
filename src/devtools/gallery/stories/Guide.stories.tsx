/*
 * Shows the programme guide with made-up channels, in the grid for big screens or the one for the
 * others. `Guide` puts the fakes in place while it first renders and passes the channels down, and
 * whatever is focused or pressed goes to the action log.
 */
import { mw } from '../../../core/mw';
import type { MediaObject } from '../../../model/media/MediaObject';
import { isBigScreen } from '../../../platform/flags';
import { EpgGrosso } from '../../../screens/guide/grid/EpgGrosso';
import { EpgPiccolo } from '../../../screens/guide/grid/EpgPiccolo';
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { fakeGuide, sampleChannels } from '../sampleGuide';

interface GuideProps {
  readonly channelCount: number;
  readonly latencyMs: number;
}

/** What the screen leaves to the grid, below the details of the focused programme. */
const GRID_HEIGHT = 614;

const Grid = isBigScreen ? EpgGrosso : EpgPiccolo;

/**
 * Made for handlers that receive a media object, so that the log shows its name and not the whole
 * object.
 */
const logName = (name: string) => (media: MediaObject) => action(name)(media.name);

function Guide({ channelCount, latencyMs }: GuideProps) {
  const { size } = useScreenInfo();
  // The fakes must be in place before the grid renders and asks for data, so this happens during
  // render; an effect here would run after the grid's first render. `getPictureUrl` is replaced on
  // the shared `mw.catalog`, and falls back to an empty string for media without pictures.
  const channels = useLazyValue(() => {
    fakeGuide(latencyMs);
    mw.catalog.getPictureUrl = ({ media }) => ('pictures' in media ? (media.pictures[0]?.url ?? '') : '');
    return sampleChannels(channelCount);
  });
  return (
    <Grid
      size={isBigScreen ? { ...size, height: GRID_HEIGHT } : size}
      channels={channels}
      currentChannel={channels[1]}
      onTileFocus={logName('onTileFocus')}
      onEventPress={logName('onEventPress')}
      onChannelPress={action('onChannelPress')}
    />
  );
}

/**
 * A latency of a minute keeps "Loading" in its waiting state long enough to look at.
 */
export default defineStories({
  component: Guide,
  args: { channelCount: 300, latencyMs: 100 },
  controls: { latencyMs: [0, 100, 3000] },
  stories: { Default: {}, Loading: { latencyMs: 60_000 }, 'Few channels': { channelCount: 3 } },
});
