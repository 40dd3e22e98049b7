import { useRef } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useThrottle } from '../../../ui/foundation/hooks/useThrottle';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { Slider } from '../controls/Slider';

const { icon, margins } = dimensions;
const STEP = 0.05;

const styles = createStyles({
  row: {
    direction: 'ltr',
    flexDirection: 'row',
    alignItems: 'center',
    height: laterDimensions.chromecast.volumeBar.height,
    marginBottom: margins.xxLarge,
  },
  slider: { flex: 1, marginLeft: margins.xLarge },
});

interface Props {
  readonly currentVolume: number;
  readonly onVolumeChange: (volume: number) => void;
}

/** The receiver follows the finger, and its own reports don't move the knob meanwhile. */
export function ChromecastVolumeSlider({ currentVolume, onVolumeChange }: Props) {
  const { t } = useTranslation();
  const chosen = useRef(currentVolume);
  const report = useThrottle(onVolumeChange);
  return (
    <View style={styles.row}>
      <Icon type={IconType.Volume} size={icon.small} ignoreRtl />
      <View style={styles.slider}>
        <Slider
          testID="chromecast_volume"
          label={t('chromecast.moreActionPopup.volumeTitle')}
          valueText={`${Math.round(currentVolume * 100)} %`}
          value={currentVolume}
          min={0}
          max={1}
          step={STEP}
          interactive
          onValueChange={(volume) => {
            chosen.current = volume;
            report(volume);
          }}
          onDragEnd={() => onVolumeChange(chosen.current)}
        />
      </View>
    </View>
  );
}
