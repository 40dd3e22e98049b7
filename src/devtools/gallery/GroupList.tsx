/*
 * Draws a chip for each group name, whose press writes the group into the address and so leads to
 * its page, at the first story unless the address names one.
 */
import { View } from '../../ui/foundation/elements/View';
import { defaultStyles } from '../../ui/foundation/theme/createStyles';
import { changeAddress } from './address';
import { Chip } from './Chip';
import { panelStyle } from './panelStyle';
import { groupNames } from './storyIndex';

export function GroupList() {
  return (
    <View testID="gallery_groups" style={[panelStyle, defaultStyles.flex1]}>
      {groupNames.map((group) => (
        <Chip key={group} text={group} onPress={() => changeAddress({ group })} />
      ))}
    </View>
  );
}
