import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import type { EventObject } from '../../../model/media/EventObject';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { MoreAction } from '../../browse/popups/MoreActionsPopup';
import { EpgMenuPopup } from '../../guide/menu/EpgMenuPopup';
import { fetchMediaToPlay } from '../../player/fetchMediaToPlay';
import { unlock } from '../../player/launcher/unlock';
import { useTelevision } from '../Television';
import type { EventMoreActionsPopupProps } from './EventMoreActionsPopup';

/** What can be done with a programme while the television is on, which plays it in its place. */
export function EventMenu({ event, onClose, ...options }: EventMoreActionsPopupProps) {
  const { t } = useTranslation();
  const { currentEvent, buttonsVisibility, handlers, updateCurrentChannel, updateCurrentEvent } = useTelevision();

  const watchLive = () => {
    const channel = mw.catalog.getChannelById(event.channelId);
    onClose();
    if (channel) updateCurrentChannel(channel);
  };
  const replay = async () => {
    onClose();
    try {
      await unlock(event);
      updateCurrentEvent(await refreshBookmark(event));
    } catch (error) {
      Log.info('EventMoreActionsPopup', `${event} is not played`, error);
    }
  };

  const { showEpg, showSubtitleAction = true } = options;
  const hasLanguages = event.id === currentEvent?.id && buttonsVisibility.playback?.subtitles === true;
  const instead = (act: () => void) => () => {
    onClose();
    act();
  };
  const { subtitleHandler } = handlers;
  const moreActions: (MoreAction | false | undefined)[] = [
    showSubtitleAction &&
      hasLanguages &&
      subtitleHandler && {
        key: 'subtitle',
        text: `${t('common.subtitles')} / ${t('common.audio')}`,
        icon: IconType.Subtitle,
        onPress: instead(subtitleHandler),
      },
    showEpg && { key: 'showEPG', text: t('zapper.tvGuide'), icon: IconType.Epg, onPress: instead(showEpg) },
  ];
  return (
    <EpgMenuPopup
      event={event}
      onClose={onClose}
      ownPresses={{ watchLive, goBack: replay, restart: replay }}
      moreActions={moreActions.flatMap((action) => action || [])}
    />
  );
}

/** The guide's record may not know yet how far the viewer has come. */
async function refreshBookmark(event: EventObject): Promise<EventObject> {
  try {
    return (await fetchMediaToPlay(event)) as EventObject;
  } catch (error) {
    Log.error('EventMoreActionsPopup', 'Error updating event bookmark', error);
    return event;
  }
}
