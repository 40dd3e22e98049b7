import { useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { withinBoundaries } from '../../../core/numbers';
import { useTranslation } from '../../../i18n/useTranslation';
import { PlayerEvent } from '../../../playback/playerEvents';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { usePlayerEventListener } from '../../../ui/foundation/mwHooks/usePlayerEventListener';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import { IconType } from '../../../ui/kit/icon/IconType';
import { MouseAwareView } from '../../../ui/kit/input/MouseAwareView';
import { Direction } from '../../../ui/kit/input/nativeActions';
import type { PlayerButtonProps } from './PlayerButton';
import { PlayerButton } from './PlayerButton';
import { PlayerButtonType } from './playerButtonConfigs';
import { Slider } from './Slider';

const { margins, inputs } = dimensions;
const { playerButton } = laterDimensions;
const LOUDEST = 100;
const STEP = 5;

const styles = createStyles({
  control: { flexDirection: 'row' },
  slider: {
    width: inputs.volumeSlider.width,
    height: playerButton.circle.height,
    justifyContent: 'center',
    marginHorizontal: margins.large,
  },
});

function getSoundIcon(volume: number, isMuted: boolean): IconType {
  if (volume <= 0 || isMuted) return IconType.SoundOff;
  if (volume <= 0.5) return IconType.SoundLow;
  return volume < 1 ? IconType.SoundHigh : IconType.SoundMax;
}

const readSound = () => ({ volume: mw.players.main.getVolume(), isMuted: mw.players.main.isAudioMuted() });

/** A press turns the sound off and on. While the button has the focus, Up and Down set how loud it is. */
export function PlayerVolumeButton(props: Omit<PlayerButtonProps, 'buttonType' | 'icon' | 'onFocus'>) {
  const { t } = useTranslation();
  const player = mw.players.main;
  const [{ volume, isMuted }, setSound] = useState(readSound);
  const [isHovered, setIsHovered] = useState(false);
  const [isFocused, setIsFocused] = useState(false);
  const [isSliding, setIsSliding] = useState(false);
  // What was stored is known from the start on.
  usePlayerEventListener(PlayerEvent.Ready, () => setSound(readSound()), player);
  usePlayerEventListener(PlayerEvent.VolumeChanged, () => setSound(readSound()), player);
  usePlayerEventListener(PlayerEvent.AudioMutedChange, () => setSound(readSound()), player);

  const shown = isMuted ? 0 : Math.round(volume * LOUDEST);
  const changeVolume = (percent: number) => {
    const next = withinBoundaries(0, 1, percent / LOUDEST);
    setSound({ volume: next, isMuted: next === 0 });
    // Whoever makes it louder wants to hear it.
    const changes = [
      player.setVolume(next),
      player.isAudioMuted() !== (next === 0) && player.setAudioMuted(next === 0),
    ];
    Promise.all(changes).catch((error: unknown) => Log.error('PlayerVolumeButton', 'The player refused', error));
  };
  return (
    <MouseAwareView style={[styles.control, props.style]} onHoverChange={setIsHovered}>
      <FocusParent
        debugName="PlayerVolumeButton"
        trapFocus={!props.disabled}
        trapExitEdges={[Direction.Left, Direction.Right]}
        onFocusTrapped={(direction) => changeVolume(shown + (direction === Direction.Up ? STEP : -STEP))}
      >
        <PlayerButton
          {...props}
          style={undefined}
          buttonType={PlayerButtonType.Volume}
          icon={getSoundIcon(volume, isMuted)}
          onFocus={setIsFocused}
        />
      </FocusParent>
      {!props.disabled && (isHovered || isFocused || isSliding) && (
        <View style={styles.slider}>
          <Slider
            testID="volume_slider"
            label={t('player.controls.volume')}
            value={shown}
            min={0}
            max={LOUDEST}
            step={STEP}
            interactive
            focusable={false}
            onValueChange={changeVolume}
            onInteractionChange={setIsSliding}
          />
        </View>
      )}
    </MouseAwareView>
  );
}
