import { useMemo } from 'react';
import { dimensions } from '../../../ui/foundation/dimensions';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { View } from '../../../ui/foundation/elements/View';
import { useFunction } from '../../../ui/foundation/hooks/useFunction';
import { useScreenInfo } from '../../../ui/foundation/navigation/useScreenInfo';
import { defaultSize } from '../../../ui/kit/images/IconRound';
import { StandaloneSwimlane } from '../../../ui/kit/rows/StandaloneSwimlane';
import { LOW_PICTURE_SIZE } from './ProfileTile';
import type { ProfileChoice } from './profileChoices';
import { isProfileDataType, mayAddProfile, ProfileSwitcherActionType } from './profileChoices';
import { createProfileRow } from './profileRow';
import { useFreshProfiles } from './useFreshProfiles';
import { useProfileSwitch } from './useProfileSwitch';

interface Props {
  readonly onAddNewPress: () => void;
  readonly style?: StyleProp;
}

const { margins } = dimensions;

// Names may be a little wider than the pictures.
const ITEM_WIDTH = defaultSize + margins.xxLarge;

/** The viewers of the account in a row, of whom a tap lets one in. */
export function AnimatedProfileSwitcher({ onAddNewPress, style }: Props) {
  const { currentProfile, profiles } = useFreshProfiles();
  const { switchProfile, renderPopup } = useProfileSwitch();
  const { isLow } = useScreenInfo('AnimatedProfileSwitcher');
  const onPress = useFunction((choice: ProfileChoice) => {
    if (!isProfileDataType(choice)) onAddNewPress();
    else if (choice.id !== currentProfile?.id) void switchProfile(choice);
  });
  const row = useMemo(() => {
    const items = mayAddProfile(currentProfile) ? [ProfileSwitcherActionType.AddNew, ...profiles] : profiles;
    return createProfileRow({
      items,
      itemWidth: ITEM_WIDTH,
      pictureSize: isLow ? LOW_PICTURE_SIZE : defaultSize,
      // A name takes as much room below a smaller one.
      tileWidth: defaultSize,
      numberOfLines: 2,
      selectedIndex: items.findIndex((choice) => isProfileDataType(choice) && choice.id === currentProfile?.id),
      onPress,
    });
  }, [profiles, currentProfile, isLow, onPress]);
  return (
    <View style={style}>
      <StandaloneSwimlane row={row} />
      {renderPopup()}
    </View>
  );
}
