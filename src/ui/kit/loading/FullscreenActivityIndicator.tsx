import { createStyles } from '../../foundation/theme/createStyles';
import { Modal } from '../modal/Modal';
import { Spinner } from '../Spinner';

const styles = createStyles({ centred: { alignItems: 'center' } });

/** Holds the viewer back while something is under way: keys, Back and taps do nothing. */
export function FullscreenActivityIndicator({ visible }: { readonly visible?: boolean }) {
  return (
    <Modal visible={visible} style={styles.centred}>
      <Spinner />
    </Modal>
  );
}
