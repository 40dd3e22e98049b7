import { useLayoutEffect, useRef } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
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
    if (player.getPlayerViewId() !== PlayerViews.Zapper) return;
    tuneQueue.tune(player.getCurrentMedia(), PlayerViews.Epg);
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
