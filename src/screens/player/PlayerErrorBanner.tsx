import type { TextKey } from '../../i18n/textKeys';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen, isPhone } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { useScreenInfo } from '../../ui/foundation/navigation/useScreenInfo';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { FocusParent } from '../../ui/kit/focus/FocusParent';
import type { Action } from '../../ui/kit/modal/ActionRow';
import { ActionRow } from '../../ui/kit/modal/ActionRow';
import type { NoticeTexts } from '../../ui/kit/modal/Notice';
import { Notice } from '../../ui/kit/modal/Notice';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { PlaybackRestoreState } from './tune/PlaybackRestoreScheduler';

const RESTORE_TEXTS: { readonly [State in PlaybackRestoreState]?: TextKey } = {
  [PlaybackRestoreState.Waiting]: 'playbackRestore.restoringPlayback',
  [PlaybackRestoreState.Restoring]: 'playbackRestore.restoringPlayback',
  [PlaybackRestoreState.Finished]: 'playbackRestore.playbackWillNotBeRestored',
};

interface Props extends NoticeTexts {
  readonly actions: readonly Action[];
  /** Whether the playback comes back by itself. */
  readonly restoreState?: PlaybackRestoreState;
}

const styles = createStyles({
  column: { width: '100%', maxWidth: dimensions.popup.width * 1.2, paddingHorizontal: dimensions.popup.padding },
  // On television Up and Down change the channel, also here, so only Left and Right lead from button to button.
  actions: isBigScreen ? { flexDirection: 'row', flexWrap: 'nowrap' } : {},
  restoring: { marginTop: dimensions.margins.large, textAlign: 'center' },
});

/** Stands in place of the picture: why there is none, and the ways on. */
export function PlayerErrorBanner({ actions, icon, restoreState, ...texts }: Props) {
  const { t } = useTranslation();
  const { orientation } = useScreenInfo();
  const hasRoomForIcon = !isPhone || orientation.isPortrait;
  const restoreText = restoreState && RESTORE_TEXTS[restoreState];
  return (
    <View testID="player_error_banner" role="alert" style={styles.column}>
      <Notice {...texts} icon={hasRoomForIcon ? icon : undefined}>
        {restoreText && (
          <ZorvanText testID="player_error_banner_additional_info" textType={TextType.Subhead} style={styles.restoring}>
            {t(restoreText)}
          </ZorvanText>
        )}
        {/* Otherwise it stays with the picture, or with the way back above that. */}
        <FocusParent debugName="PlayerErrorBanner" onReady={(ways) => ways.focus()}>
          <ActionRow actions={actions} style={styles.actions} />
        </FocusParent>
      </Notice>
    </View>
  );
}
