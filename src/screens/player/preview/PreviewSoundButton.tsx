/*
 * A button that switches the sound of previews on and off. The mute state lives behind
 * `useToggleAudioMute`, which `MediaPreview` uses too, and not in this component.
 */
import { Log } from '../../../core/log';
import { useTranslation } from '../../../i18n/useTranslation';
import { useToggleAudioMute } from '../../../ui/foundation/mwHooks/useToggleAudioMute';
import { IconType } from '../../../ui/kit/icon/IconType';
import type { PreviewButtonProps } from './PreviewButton';
import { PreviewButton } from './PreviewButton';

interface PreviewSoundButtonProps extends Pick<PreviewButtonProps, 'hasTooltip'> {
  readonly startMuted: boolean;
}

/** For all previews until the end of the run. */
export function PreviewSoundButton({ startMuted, hasTooltip }: PreviewSoundButtonProps) {
  const { t } = useTranslation();
  const { audioMuted, toggleAudioMute } = useToggleAudioMute(startMuted);
  const onPress = () => {
    // The toggle is asynchronous and a press handler can't await it, so a refusal is logged here
    // and not left unhandled.
    toggleAudioMute().catch((error: unknown) => Log.warn('PreviewSoundButton', 'The player refused', error));
  };
  // The icon shows the present state and the label what a press will do: while muted, the mute
  // icon goes with 'preview.unmute'.
  return (
    <PreviewButton
      icon={audioMuted ? IconType.Mute : IconType.Volume}
      label={audioMuted ? t('preview.unmute') : t('preview.mute')}
      hasTooltip={hasTooltip}
      onPress={onPress}
    />
  );
}
