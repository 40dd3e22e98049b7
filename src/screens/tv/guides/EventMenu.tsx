import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { ContentLocation } from '../../../playback/playerEvents';
import { useLanguageNames } from '../../../ui/foundation/text/useLanguageNames';
import { usePlayerLauncher } from '../../../ui/frame/usePlayerLauncher';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { MoreAction } from '../../browse/popups/MoreActionsPopup';
import { EpgMenuPopup } from '../../guide/menu/EpgMenuPopup';
import { nameSubtitles } from '../../player/nameSubtitles';
import { usePlayingTracks } from '../../player/usePlayingTracks';
import { useTelevision } from '../Television';
import type { EventMoreActionsPopupProps } from './EventMoreActionsPopup';

/** What can be done with a programme while the television is on, which plays it in its place. */
export function EventMenu({ event, onClose, ...options }: EventMoreActionsPopupProps) {
  const { t } = useTranslation();
  const { currentChannel, currentEvent, buttonsVisibility, handlers, isInPast, updateCurrentChannel } = useTelevision();
  const startPlayback = usePlayerLauncher();
  const nameLanguage = useLanguageNames();
  const { selectedAudio, selectedSubtitle } = usePlayingTracks();

  const { showEpg, showSubtitleAction = true } = options;
  const hasLanguages = event.id === currentEvent?.id && buttonsVisibility.playback?.subtitles === true;
  const instead = (act: () => void) => () => {
    onClose();
    act();
  };
  const watchLive = instead(() => {
    const channel = mw.catalog.getChannelById(event.channelId);
    // The channel may be tuned already, and only be paused or behind.
    if (channel?.id === currentChannel?.id && isInPast()) handlers.goToLiveHandler?.(false);
    else if (channel) updateCurrentChannel(channel);
  });
  // It leads to the screen that is open already, which would not close the menu.
  const replay = instead(() => startPlayback({ media: event, contentLocation: ContentLocation.Zapper }));
  const { subtitleHandler } = handlers;
  const chosen = [
    selectedSubtitle && nameSubtitles(selectedSubtitle, nameLanguage, t),
    selectedAudio && nameLanguage(selectedAudio.language),
  ].filter(Boolean);
  const languages = chosen.length > 0 ? ` • ${chosen.join(' / ')}` : '';
  const moreActions: (MoreAction | false | undefined)[] = [
    showSubtitleAction &&
      hasLanguages &&
      subtitleHandler && {
        key: 'subtitle',
        text: `${t('common.subtitles')} / ${t('common.audio')}${languages}`,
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
