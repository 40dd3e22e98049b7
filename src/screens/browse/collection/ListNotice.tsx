import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { FocusParent } from '../../../ui/kit/focus/FocusParent';
import type { Action } from '../../../ui/kit/modal/ActionRow';
import { ActionRow } from '../../../ui/kit/modal/ActionRow';
import type { NoticeTexts } from '../../../ui/kit/modal/Notice';
import { Notice } from '../../../ui/kit/modal/Notice';

const { margins, popup } = dimensions;

const styles = createStyles({
  area: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: popup.width,
    marginTop: margins.xxxxLarge,
    paddingHorizontal: margins.xxLarge,
  },
  // On a phone's side it ends above the tab bar.
  lowArea: { marginTop: margins.medium },
});

export interface ListNoticeContent extends NoticeTexts {
  /** The way on. */
  readonly action?: Pick<Action, 'text' | 'testID' | 'onPress'>;
}

interface ListNoticeProps extends ListNoticeContent {
  readonly testID: string;
  /** Nothing else on the screen is of use now. */
  readonly takesFocus?: boolean;
}

/** Stands where a list would: nothing is in it, or it can't be had. */
export function ListNotice({ testID, action, takesFocus, ...texts }: ListNoticeProps) {
  const { isLow } = useScreenInfo('ListNotice');
  return (
    <View role="status" testID={testID} style={[styles.area, isLow && styles.lowArea]}>
      <FocusParent onReady={({ focus }) => void (takesFocus && focus())}>
        <Notice {...texts}>{action && <ActionRow actions={[{ ...action, highlighted: true }]} />}</Notice>
      </FocusParent>
    </View>
  );
}
