import type { MediaObject } from '../../../model/media/MediaObject';
import { PictureType } from '../../../model/pictures/Picture';
import { dimensions } from '../../../ui/foundation/dimensions';
import { laterDimensions } from '../../../ui/foundation/laterDimensions';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { getShownName } from '../../browse/info/mediaInfo';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { getPosterUrl } from '../../browse/tiles/pictures';
import '../../browse/tiles/tiles.css';

interface Props {
  readonly media: MediaObject;
  readonly isFirst: boolean;
  readonly onPress: (media: MediaObject) => void;
}

const { margins, radius } = dimensions;
const posterSize = laterDimensions.pictures.mobileTile.default;

const stylesUpdater = new LaterStylesUpdater(({ button: { tertiary }, popup }) =>
  createStyles({
    row: {
      width: '100%',
      flexDirection: 'row',
      alignItems: 'center',
      marginBottom: margins.medium,
      padding: margins.small,
      borderRadius: radius.large,
    },
    focused: { backgroundColor: tertiary.background.focused },
    name: { flex: 1, marginStart: margins.large, color: popup.text },
    nameFocused: { color: tertiary.text.focused },
  }),
);

/** Something that a voucher has unlocked. */
export function UnlockedMedia({ media, isFirst, onPress }: Props) {
  const styles = useStyles(stylesUpdater);
  const fallback = <Icon type={media.isBlocked() ? IconType.Lock : IconType.VodSidebar} color="currentColor" />;
  return (
    <Interactive
      testID="unlocked_media"
      hasTVPreferredFocus={isFirst}
      style={styles.row}
      styleFocused={styles.focused}
      onPress={() => onPress(media)}
    >
      {(isFocused) => (
        <>
          <div className="tile-poster" style={{ ...posterSize, flex: 'none' }}>
            <FadingPicture
              url={getPosterUrl(media, PictureType.Tile, posterSize)}
              className="tile-picture"
              fallback={fallback}
            />
          </div>
          <ZorvanText
            textType={TextType.TileTitle}
            numberOfLines={2}
            style={[styles.name, isFocused && styles.nameFocused]}
          >
            {getShownName(media)}
          </ZorvanText>
        </>
      )}
    </Interactive>
  );
}
