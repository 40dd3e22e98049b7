/*
 * Draws a round button with one icon, in colours taken from the theme's `mediaPreview` section.
 * The caller supplies the icon, the label and the action, and the button keeps no state of its
 * own.
 */
import { dimensions } from '../../../ui/foundation/dimensions';
import { size } from '../../../ui/foundation/scales';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import type { IconType } from '../../../ui/kit/icon/IconType';
import { Tooltip } from '../../../ui/kit/Tooltip';

/**
 * Used for both width and height, so the box stays square and the maximal radius rounds it to a
 * disc.
 */
const diameter = size(60, 44);

/**
 * Given as a function because the background comes from the theme, which `useStyles` supplies at
 * render.
 */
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

export interface PreviewButtonProps {
  readonly icon: IconType;
  readonly label: string;
  /** Where there is room above it. */
  readonly hasTooltip?: boolean;
  onPress(): void;
}

/** A disc over a moving preview, for a mouse or a finger. */
export function PreviewButton({ icon, label, hasTooltip, onPress }: PreviewButtonProps) {
  const styles = useStyles(stylesUpdater);
  const button = (
    <Interactive mouseOnly accessibilityLabel={label} style={styles.button} onPress={onPress}>
      <Icon type={icon} size={dimensions.icon.small} />
    </Interactive>
  );
  // The label reaches assistive technology in either case; the tooltip only shows the same words
  // as well.
  return hasTooltip ? <Tooltip text={label}>{button}</Tooltip> : button;
}
