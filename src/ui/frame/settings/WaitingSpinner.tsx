import { dimensions } from '../../foundation/dimensions';
import { createStyles } from '../../foundation/theme/createStyles';
import { Interactive } from '../../kit/Interactive';
import { Spinner } from '../../kit/Spinner';

const styles = createStyles({ spinner: { marginHorizontal: 'auto', marginTop: dimensions.margins.huge } });

/** It takes the focus: who has opened a part is in it already, and waits there. */
export function WaitingSpinner() {
  return (
    <Interactive role="status" style={styles.spinner}>
      <Spinner />
    </Interactive>
  );
}
