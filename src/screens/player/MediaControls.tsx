import { mw } from '../../core/mw';
import type { TextKey } from '../../i18n/textKeys';
import { useTranslation } from '../../i18n/useTranslation';
import { getEpisodeAndSeasonNumber } from '../../i18n/wording/episodes';
import { getEpisodeTitle, getMediaName } from '../../model/media/mediaDescription';
import { isBigScreen } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { transparent } from '../../ui/foundation/theme/color';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { joinInfo } from '../browse/info/mediaInfo';
import { SeekBar } from './SeekBar';
import type { Viewing, ViewingState } from './Viewing';

const { margins, radius, opacity } = dimensions;

const stylesUpdater = new LaterStylesUpdater(({ defaultColors, playerScreen }) =>
  createStyles({
    panel: {
      paddingVertical: margins.large,
      paddingHorizontal: margins.xLarge,
      borderRadius: radius.xLarge,
      backgroundColor: transparent(playerScreen.overlay, opacity.xxhigh),
    },
    details: { color: defaultColors.secondaryText },
    button: { width: dimensions.buttons.icon, margin: margins.medium },
    language: { position: 'absolute', right: 0, marginVertical: margins.medium },
  }),
);

interface Props {
  readonly viewing: Viewing;
  readonly state: ViewingState;
  readonly isVisible: boolean;
  readonly onChooseLanguage: () => void;
}

export function MediaControls({ viewing, state, isVisible, onChooseLanguage }: Props) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const { media, isPaused, limitations } = state;
  const skip = mw.configuration.playbackSkip;
  const details = joinInfo([getEpisodeAndSeasonNumber(media), getEpisodeTitle(media)]);

  const button = (testID: string, label: TextKey, type: IconType) => ({
    testID,
    text: t(label),
    icon: { type, size: dimensions.icon.small, overrideSize: isBigScreen },
    theme: ZorvanButtonTheme.Icon,
    style: styles.button,
  });

  return (
    <View style={styles.panel}>
      <ZorvanText testID="player_title" textType={TextType.PlayerTitle} numberOfLines={1}>
        {getMediaName(media)}
      </ZorvanText>
      {details !== '' && (
        <ZorvanText testID="player_details" textType={TextType.PlayerSubtitle} numberOfLines={1} style={styles.details}>
          {details}
        </ZorvanText>
      )}
      <SeekBar viewing={viewing} state={state} isVisible={isVisible} />
      <div dir="ltr" style={{ display: 'flex', justifyContent: 'center', position: 'relative' }}>
        <ZorvanButton
          {...button('button_skip_back', 'player.controls.rewind', IconType.SkipBack10)}
          disabled={!limitations.allowSkipBackward}
          onPress={() => viewing.step(-skip)}
        />
        <ZorvanButton
          {...(isPaused
            ? button('button_play', 'player.controls.play', IconType.Play)
            : button('button_pause', 'player.controls.pause', IconType.Pause))}
          disabled={!limitations.allowPause}
          onPress={() => viewing.setPaused(!isPaused)}
        />
        <ZorvanButton
          {...button('button_skip_forward', 'player.controls.fastForward', IconType.SkipForward10)}
          disabled={!limitations.allowSkipForward}
          onPress={() => viewing.step(skip)}
        />
        <ZorvanButton
          {...button('button_language', 'player.controls.language', IconType.Subtitle)}
          style={styles.language}
          disabled={!state.isReady}
          onPress={onChooseLanguage}
        />
      </div>
    </View>
  );
}
