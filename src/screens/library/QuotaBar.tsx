import { MINUTES_IN_HOUR } from '../../core/time';
import { useTranslation } from '../../i18n/useTranslation';
import type { PVRQuota } from '../../model/recordings/recordingTypes';
import { isMobile } from '../../platform/flags';
import { dimensions } from '../../ui/foundation/dimensions';
import type { StyleProp } from '../../ui/foundation/elements/style';
import { View } from '../../ui/foundation/elements/View';
import { size } from '../../ui/foundation/scales';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../ui/kit/icon/Icon';
import { IconType } from '../../ui/kit/icon/IconType';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';

const LOW_FROM = 0.8;
const BAR_HEIGHT = size(6, 3);

const stylesUpdater = new LaterStylesUpdater(({ libraryScreen: { quota } }) =>
  createStyles({
    texts: { flexDirection: 'row', justifyContent: 'space-between', height: size(45, 27) },
    description: { color: quota.descriptionText, marginEnd: dimensions.margins.small },
    value: { color: quota.valueText },
    warning: { marginStart: dimensions.margins.small },
    low: quota.bar.low,
    unknown: { visibility: 'hidden' },
    bar: { height: BAR_HEIGHT, borderRadius: BAR_HEIGHT, overflow: 'hidden', backgroundColor: quota.bar.remaining },
    used: { height: '100%', borderRadius: BAR_HEIGHT, backgroundColor: quota.bar.used },
    usedLow: { backgroundColor: quota.bar.low },
  }),
);

interface QuotaBarProps {
  readonly quota: PVRQuota;
  readonly style?: StyleProp;
}

/** How much of the space for recordings is used. It warns before that runs out, and keeps its room until that is known. */
export function QuotaBar({ quota: { available, remaining }, style }: QuotaBarProps) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const used = Math.max(0, available - remaining);
  const progress = available > 0 ? Math.min(1, used / available) : 0;
  const isLow = progress > LOW_FROM;

  const renderGroup = (label: string, minutes: number) => (
    <>
      <ZorvanText textType={TextType.Body1} style={styles.description}>
        {label}
      </ZorvanText>
      <ZorvanText textType={TextType.Body1} style={styles.value}>
        {t('recordings.hourString', { hours: Math.round(minutes / MINUTES_IN_HOUR) })}
      </ZorvanText>
    </>
  );
  return (
    <View style={[style, available === 0 && styles.unknown]} testID="quota">
      <View style={styles.texts}>
        <View style={defaultStyles.row}>{renderGroup(t('recordings.usedSpaceLabel'), used)}</View>
        <View style={defaultStyles.row}>
          {renderGroup(t('recordings.totalSpaceLabel'), available)}
          {isLow && (
            <View style={styles.warning} testID="quota_low">
              <Icon type={IconType.WarningCircle} size={isMobile ? 14 : 24} color={styles.low} />
            </View>
          )}
        </View>
      </View>
      <View style={styles.bar}>
        <View style={[styles.used, isLow && styles.usedLow, { width: `${100 * progress}%` }]} />
      </View>
    </View>
  );
}
