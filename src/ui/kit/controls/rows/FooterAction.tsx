import { isBigScreen, isPhone, isTablet } from '../../../../platform/flags';
import { dimensions } from '../../../foundation/dimensions';
import { floaterSpace } from '../../../foundation/navigation/floaterSpace';
import { createStyles } from '../../../foundation/theme/createStyles';
import type { ZorvanButtonProps } from '../../buttons/ZorvanButton';
import { ZorvanButton } from '../../buttons/ZorvanButton';
import type { FocusParentHandle } from '../../focus/FocusParent';
import { FocusParent } from '../../focus/FocusParent';

export interface FooterActionProps extends Pick<ZorvanButtonProps, 'text' | 'onPress' | 'disabled' | 'loading'> {
  /** For a page that sends the focus there. */
  readonly onReady?: (handle: FocusParentHandle) => unknown;
}

const styles = createStyles({
  footer: {
    alignItems: isPhone ? 'stretch' : 'center',
    marginBottom: isBigScreen ? dimensions.overscan.vertical : `calc(30px + ${floaterSpace})`,
  },
  atBottom: { marginTop: 'auto', paddingHorizontal: 35 },
  button: { minWidth: isTablet ? 300 : undefined, maxWidth: '100%' },
});

/** The button under a page of settings. */
export function FooterAction({ onReady, ...props }: FooterActionProps) {
  return (
    <FocusParent debugName="FooterAction" onReady={onReady} style={[styles.footer, !isBigScreen && styles.atBottom]}>
      <ZorvanButton {...props} style={styles.button} />
    </FocusParent>
  );
}
