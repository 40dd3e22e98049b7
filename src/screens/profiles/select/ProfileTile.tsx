import type { CSSProperties } from 'react';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { isBigScreen } from '../../../platform/flags';
import type { Profile } from '../../../services/profile/Profile';
import { motion } from '../../../ui/foundation/dimensions';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { IconType } from '../../../ui/kit/icon/IconType';
import { IconRound } from '../../../ui/kit/images/IconRound';
import type { Row } from '../../../ui/kit/rows/Row';
import { useItemPlace } from '../../../ui/kit/rows/useItemPlace';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { AvatarImage } from './AvatarImage';
import type { ProfileChoice } from './profileChoices';
import { isProfileDataType } from './profileChoices';
import { useAvatarOf } from './useAvatarOf';
import { useLabelOf } from './useLabelOf';
import './profileTile.css';

interface Props extends Pick<Row, 'itemWidth' | 'frameSize'> {
  readonly choice: ProfileChoice;
  readonly index: number;
  readonly numberOfLines: number;
}

const stylesUpdater = new LaterStylesUpdater(({ settingsScreen: { bigScreen, mobile } }) =>
  createStyles({
    name: {
      width: '100%',
      textAlign: 'center',
      color: isBigScreen ? bigScreen.profileSelect.item.name : mobile.profile.name,
    },
    mark: mobile.profile.tile.borderColor,
  }),
);

/** Leaves room for the focus ring. */
export const nameGap = size(32, 8);

/** On a phone's side it leaves what stands below in sight. */
export const LOW_PICTURE_SIZE = 100;

/** A viewer, or the way to add one, as an item of a row. */
export function ProfileTile({ choice, index, itemWidth, frameSize, numberOfLines }: Props) {
  const label = useLabelOf(choice);
  const styles = useStyles(stylesUpdater);
  const { width, height: pictureSize } = frameSize;
  const variables = {
    '--gap': `${nameGap}px`,
    '--mark': styles.mark,
    '--motion': `${motion.regularMs}ms ${motion.easeOut}`,
  };
  return (
    <button
      type="button"
      tabIndex={-1}
      data-index={index}
      data-testid={`button_${isProfileDataType(choice) ? humanCaseToSnakeCase(choice.name) : 'add_new_profile'}`}
      className="profile-tile"
      style={{ ...useItemPlace(index, itemWidth), ...variables, width } as CSSProperties}
    >
      <div className="profile-picture">
        {isProfileDataType(choice) ? (
          <ProfilePicture profile={choice} size={pictureSize} />
        ) : (
          <IconRound type={isBigScreen ? IconType.PlusCircle : IconType.AddProfile} size={pictureSize} />
        )}
      </div>
      <div className="profile-name">
        <ZorvanText textType={TextType.ProfileSelectorItem} numberOfLines={numberOfLines} style={styles.name}>
          {label}
        </ZorvanText>
      </div>
    </button>
  );
}

interface ProfilePictureProps {
  readonly profile: Profile;
  readonly size: number;
}

export function ProfilePicture({ profile, size }: ProfilePictureProps) {
  return <AvatarImage avatar={useAvatarOf(profile)} size={size} />;
}
