import { useMemo } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { getLineHeight } from '../../../ui/foundation/text/textStyles';
import { defaultSize } from '../../../ui/kit/images/IconRound';
import type { Row } from '../../../ui/kit/rows/Row';
import { StandaloneSwimlane } from '../../../ui/kit/rows/StandaloneSwimlane';
import { nameGap, ProfileTile } from './ProfileTile';
import type { ProfileChoice } from './profileChoices';
import { isProfileDataType, isSameChoice, ProfileSwitcherActionType } from './profileChoices';
import { useFreshProfiles } from './useFreshProfiles';
import { useProfileSwitch } from './useProfileSwitch';

interface Props {
  readonly onAddNewPress: () => void;
  readonly style?: StyleProp;
}

const { margins } = dimensions;

const NAME_LINES = 2;

const PLACE = {
  itemWidth: defaultSize + size(margins.large, margins.large, margins.xLarge),
  frameSize: { width: defaultSize, height: defaultSize },
};

/** The viewers of the account in a row, of whom a tap lets one in. */
export function AnimatedProfileSwitcher({ onAddNewPress, style }: Props) {
  const { currentProfile, profiles } = useFreshProfiles();
  const { switchProfile, renderUnlockModal } = useProfileSwitch();
  const onPress = useFunction((choice: ProfileChoice) => {
    if (!isProfileDataType(choice)) onAddNewPress();
    else if (choice.id !== currentProfile?.id) void switchProfile(choice);
  });
  const row = useMemo((): Row<ProfileChoice> => {
    const items = currentProfile?.isMain ? [ProfileSwitcherActionType.AddNew, ...profiles] : profiles;
    return {
      ...PLACE,
      id: 'profiles',
      items,
      height: defaultSize + nameGap + NAME_LINES * getLineHeight(TextType.ProfileSelectorItem),
      headerHeight: 0,
      isRound: true,
      selectedIndex: items.findIndex((choice) => isProfileDataType(choice) && choice.id === currentProfile?.id),
      isSameItem: isSameChoice,
      renderItem: (choice, index) => (
        <ProfileTile key={index} choice={choice} index={index} numberOfLines={NAME_LINES} {...PLACE} />
      ),
      onPress,
    };
  }, [profiles, currentProfile, onPress]);
  return (
    <View style={style}>
      <StandaloneSwimlane row={row} />
      {renderUnlockModal()}
    </View>
  );
}
