import { mw } from '../../../core/mw';
import type { Avatar } from '../../../model/account/Avatar';
import { getPicturePreferredSize } from '../../../model/pictures/pictureSelection';
import type { StyleProp } from '../../../ui/foundation/elements/style';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { defaultSize } from '../../../ui/kit/images/IconRound';
import { ImageRound } from '../../../ui/kit/images/ImageRound';

interface Props {
  readonly avatar?: Avatar | null;
  /** The circle's diameter. */
  readonly size?: number;
  readonly style?: StyleProp;
}

const stylesUpdater = new LaterStylesUpdater(({ userAvatar }) =>
  createStyles({
    circle: {
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      backgroundColor: userAvatar.placeholder.background,
    },
  }),
);

/** The picture of a profile. A figure stands in where there is none. */
export function AvatarImage({ avatar, size = defaultSize, style }: Props) {
  const styles = useStyles(stylesUpdater);
  const { data: uri, isLoading } = useAsyncRequest(
    () =>
      mw.customer.getAvatarPictureUrl(
        avatar ?? undefined,
        getPicturePreferredSize({ width: size, height: size }).width,
      ),
    [avatar?.url, size],
    // A profile arrives with its avatar's id alone, for which the default picture would stand in.
    { enabled: avatar?.url !== '' },
  );
  return (
    <View style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }, style]}>
      {uri ? <ImageRound source={{ uri }} /> : !isLoading && <Icon type={IconType.User} size={Math.round(size / 2)} />}
    </View>
  );
}
