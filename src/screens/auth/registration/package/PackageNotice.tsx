import type { ComponentProps } from 'react';
import { dimensions } from '../../../../ui/foundation/dimensions';
import { createStyles } from '../../../../ui/foundation/theme/createStyles';
import { StageResult } from '../../../../ui/kit/controls/StageResult';

const styles = createStyles({
  // The page is as wide as the plans.
  notice: { width: '100%', maxWidth: dimensions.inputs.width.login, alignSelf: 'center' },
});

/** What a new account reads in place of the plans. */
export function PackageNotice(props: Omit<ComponentProps<typeof StageResult>, 'success' | 'style'>) {
  return <StageResult {...props} success={false} style={styles.notice} />;
}
