import { View } from '../foundation/elements/View';
import { defaultStyles } from '../foundation/theme/createStyles';
import { Spinner } from '../kit/Spinner';

/** Stands in for a screen whose code or content is on its way. */
export function ScreenPlaceholder() {
  return (
    <View style={defaultStyles.view}>
      <Spinner />
    </View>
  );
}
