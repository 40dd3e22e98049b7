import { TextType } from '../../../ui/foundation/text/TextType';
import { getLineHeight } from '../../../ui/foundation/text/textStyles';
import type { Row } from '../../../ui/kit/rows/Row';
import { nameGap, ProfileTile } from './ProfileTile';
import type { ProfileChoice } from './profileChoices';
import { isSameChoice } from './profileChoices';

type Given = 'items' | 'itemWidth' | 'focusedItemWidth' | 'selectedIndex' | 'onPress';

interface ProfileRowOptions extends Pick<Row<ProfileChoice>, Given> {
  readonly pictureSize: number;
  /** By default that of the pictures. */
  readonly tileWidth?: number;
  /** Of a name. */
  readonly numberOfLines: number;
}

/** Viewers side by side, each a round picture above a name. */
export function createProfileRow({
  pictureSize,
  tileWidth = pictureSize,
  numberOfLines,
  ...row
}: ProfileRowOptions): Row<ProfileChoice> {
  const place = { itemWidth: row.itemWidth, frameSize: { width: tileWidth, height: pictureSize } };
  return {
    ...row,
    ...place,
    id: 'profiles',
    height: pictureSize + nameGap + numberOfLines * getLineHeight(TextType.ProfileSelectorItem),
    headerHeight: 0,
    isRound: true,
    isSameItem: isSameChoice,
    renderItem: (choice, index) => (
      <ProfileTile key={index} choice={choice} index={index} numberOfLines={numberOfLines} {...place} />
    ),
  };
}
