import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';

const styles = createStyles({
  veil: {
    ...defaultStyles.fill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: dimensions.radius.large,
    backgroundColor: transparent('black', dimensions.opacity.medium),
  },
});

/** Over the picture of the episode that plays. */
export const playingMark = (
  <View style={styles.veil}>
    <Icon type={IconType.PlaySolid} size={dimensions.icon.large} color="white" />
  </View>
);
