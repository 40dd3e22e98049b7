import { dimensions } from '../../../ui/foundation/dimensions';
import { size } from '../../../ui/foundation/scales';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import type { IconType } from '../../../ui/kit/icon/IconType';
import { Tooltip } from '../../../ui/kit/Tooltip';

const diameter = size(60, 44);

const stylesUpdater = new LaterStylesUpdater(({ mediaPreview }) =>
  createStyles({
    button: {
      alignItems: 'center',
      justifyContent: 'center',
      width: diameter,
      height: diameter,
      borderRadius: dimensions.radius.max,
      backgroundColor: mediaPreview.button.background,
    },
  }),
);

interface PreviewButtonProps {
  readonly icon: IconType;
  readonly label: string;
  onPress(): void;
}

/** A disc over a moving preview, for a mouse or a finger. */
export function PreviewButton({ icon, label, onPress }: PreviewButtonProps) {
  const styles = useStyles(stylesUpdater);
  return (
    <Tooltip text={label}>
      <Interactive mouseOnly accessibilityLabel={label} style={styles.button} onPress={onPress}>
        <Icon type={icon} size={dimensions.icon.small} />
      </Interactive>
    </Tooltip>
  );
}
