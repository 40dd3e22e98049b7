/*
 * Shows one button that does the opposite of the present state: play while isPaused is true, pause
 * otherwise. The commands are handed over as bare functions, so they must work without their
 * object.
 */
import { PlayerButton } from '../controls/PlayerButton';
import { PlayerButtonType } from '../controls/playerButtonConfigs';
import type { CastCommands } from './castCommands';

interface Props {
  readonly isPaused: boolean;
  readonly commands: CastCommands;
  readonly disabled?: boolean;
}

export function CastPlayPauseButton({ isPaused, commands, disabled }: Props) {
  return (
    <PlayerButton
      buttonType={isPaused ? PlayerButtonType.Play : PlayerButtonType.Pause}
      testID="cast_play_pause"
      disabled={disabled}
      onPress={isPaused ? commands.play : commands.pause}
    />
  );
}
