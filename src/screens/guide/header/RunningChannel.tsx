import { useLayoutEffect, useRef } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { isChannel } from '../../../model/media/guards';
import { PlayerViews } from '../../../playback/PlayerViews';
import { useIsScreenFocused } from '../../../ui/foundation/navigation/useIsScreenFocused';
import { PlayerView } from '../../player/PlayerView';
import { tuneQueue } from '../../player/tune/TuneQueue';

/** The channel from which the viewer opens the guide is heard on while that is drawn. Its picture then takes it over. */
export function RunningChannel() {
  const { isScreenFocused } = useIsScreenFocused();
  const isFirstVisit = useRef(true);
  useLayoutEffect(() => {
    if (!isScreenFocused || !isFirstVisit.current) return;
    isFirstVisit.current = false;
    const player = mw.players.main;
    const media = player.getCurrentMedia();
    // A replay has to end here: the guide's picture shows channels alone, and would end it at another place.
    if (player.getPlayerViewId() !== PlayerViews.Zapper || !isChannel(media)) return;
    tuneQueue.tune(media, PlayerViews.Epg);
    // The viewer may leave before there is a picture.
    return () => {
      tuneQueue.stop(PlayerViews.Epg).catch((error: unknown) => Log.info('EpgScreen', error));
    };
  }, [isScreenFocused]);
  return (
    <div hidden>
      <PlayerView viewId={PlayerViews.Epg} />
    </div>
  );
}
