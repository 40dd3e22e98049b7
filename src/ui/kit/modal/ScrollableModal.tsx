import type { ReactNode } from 'react';
import { isMobile } from '../../../platform/flags';
import type { StyleProp } from '../../foundation/elements/style';
import { View } from '../../foundation/elements/View';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { FocusGuard } from '../focus/FocusParent';
import { GradientFill } from '../images/GradientFill';
import { ZorvanScrollView } from '../lists/ZorvanScrollView';
import { ActivityIndicatorOverlay } from '../loading/ActivityIndicatorOverlay';
import { Modal } from './Modal';

interface Props {
  /** False leaves the content at the bottom, under the dimmed screen. */
  readonly fullScreen?: boolean;
  readonly loading?: boolean;
  /** A tap on the dimmed screen, and nothing else. */
  readonly onClose?: () => void;
  /** Of the scrolling content. */
  readonly style?: StyleProp;
  readonly children?: ReactNode;
}

const stylesUpdater = new StylesUpdater(({ popup }) =>
  createStyles({
    gradient: popup.gradient,
    opaque: { backgroundColor: popup.background },
    modal: { width: '100%', height: '100%', alignItems: 'stretch' },
    scrolled: { minHeight: '100%' },
    above: { flexGrow: 1 },
    content: { justifyContent: isMobile ? 'flex-start' : 'center', alignItems: isMobile ? 'stretch' : 'center' },
  }),
);

/** For the steps of a purchase, which Back must not break off: closing is left to the content. */
export function ScrollableModal({ fullScreen = true, loading, onClose, style, children }: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <Modal visible style={fullScreen && styles.opaque} contentStyle={styles.modal}>
      <FocusGuard active={!loading}>
        <ZorvanScrollView style={defaultStyles.flex1} contentContainerStyle={[styles.scrolled, style]}>
          {!fullScreen && <View testID="modal_click_away" style={styles.above} onClick={onClose} />}
          <View style={[styles.content, styles.opaque, fullScreen && styles.above]}>
            {isMobile && <GradientFill colors={styles.gradient} />}
            {children}
          </View>
        </ZorvanScrollView>
      </FocusGuard>
      <ActivityIndicatorOverlay visible={loading} />
    </Modal>
  );
}
