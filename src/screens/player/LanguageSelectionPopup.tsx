import { useReducer } from 'react';
import { mw } from '../../core/mw';
import { useTranslation } from '../../i18n/useTranslation';
import type { TrackList } from '../../platform/nativePlayer';
import { PlayerEvent } from '../../playback/playerEvents';
import { getLanguageTestID } from '../../playback/tracks/LanguageUtils';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useEventListener } from '../../ui/foundation/hooks/useEventListener';
import { TextType } from '../../ui/foundation/text/TextType';
import { useLanguageNames } from '../../ui/foundation/text/useLanguageNames';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ButtonSize } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../ui/kit/icon/IconType';
import { Popup } from '../../ui/kit/modal/Popup';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { chooseAudio, chooseSubtitles } from './controls/playerLanguages';

const { margins } = dimensions;

const styles = createStyles({
  columns: { flexDirection: 'row', width: '100%' },
  column: { flex: 1, marginHorizontal: margins.medium },
  heading: { textAlign: 'center' },
  choice: { marginTop: margins.medium },
});

/** The languages of what plays. It stays open after a choice, and shows when that holds. */
export function LanguageSelectionPopup({ onClose }: { readonly onClose: () => void }) {
  const { t } = useTranslation();
  const nameLanguage = useLanguageNames();
  const player = mw.players.main;
  const [, render] = useReducer((count: number) => count + 1, 0);
  useEventListener(PlayerEvent.AudioLanguagesChanged, () => render(), player);
  useEventListener(PlayerEvent.SubtitlesChanged, () => render(), player);

  const renderColumn = (kind: 'audio' | 'subtitles', { tracks, currentTrack }: TrackList, choose: typeof chooseAudio) =>
    tracks.length > 0 && (
      <View style={styles.column}>
        <ZorvanText textType={TextType.Title1} style={styles.heading}>
          {t(`common.${kind}`)}
        </ZorvanText>
        {tracks.map((track, index) => (
          <ZorvanButton
            key={track.id}
            testID={`${kind}_${getLanguageTestID(track.language)}`}
            text={nameLanguage(track.language)}
            size={ButtonSize.M}
            isSelected={index === currentTrack}
            icon={index === currentTrack ? { type: IconType.Check } : undefined}
            focusPriority={index === currentTrack ? 1 : 0}
            style={styles.choice}
            onPress={() => choose(track)}
          />
        ))}
      </View>
    );

  return (
    <Popup visible scrollable testID="language_popup" negativeLabel={t('common.close')} onClose={onClose}>
      <View style={styles.columns}>
        {renderColumn('audio', player.getAudioLanguages(), chooseAudio)}
        {renderColumn('subtitles', player.getSubtitleLanguages(), chooseSubtitles)}
      </View>
    </Popup>
  );
}
