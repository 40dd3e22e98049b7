import { mw } from '../../../core/mw';
import { humanCaseToSnakeCase } from '../../../core/snakeCase';
import { useTranslation } from '../../../i18n/useTranslation';
import { formatKnownDuration } from '../../../i18n/wording/mediaTimes';
import type { Cta } from '../../../model/media/Cta';
import { PictureMode, PictureType } from '../../../model/pictures/Picture';
import { pictureFilters } from '../../../model/pictures/pictureFilters';
import { isMobile, isMouseAvailable } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { transparent } from '../../../ui/foundation/theme/color';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Interactive } from '../../../ui/kit/Interactive';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanImage } from '../../../ui/kit/images/ZorvanImage';
import { Spinner } from '../../../ui/kit/Spinner';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { joinInfo } from '../../browse/info/mediaInfo';

const { margins, opacity, radius, tile } = dimensions;
const { poster } = tile;
const padding = margins.small;
const borderWidth = tile.borderWidth;

const closeIconDiameter = size(68, 44);
const cardWidth = poster.width + 2 * (padding + borderWidth);

const stylesUpdater = new LaterStylesUpdater(({ playerScreen, tile: colors, overlayMediaDetails }) =>
  createStyles({
    // The picture below it may be as bright as the texts.
    card: {
      width: cardWidth,
      padding,
      borderWidth,
      borderColor: 'transparent',
      borderRadius: radius.large + padding + borderWidth,
      backgroundColor: transparent(playerScreen.background, opacity.xxhigh),
    },
    focusedCard: { borderColor: colors.background.selected },
    poster: {
      ...poster,
      borderRadius: radius.large,
      overflow: 'hidden',
      backgroundColor: colors.poster.placeholder.background,
    },
    picture: { width: '100%', height: '100%' },
    cover: { ...defaultStyles.fill, alignItems: 'center', justifyContent: 'center' },
    corner: { alignItems: 'flex-end', justifyContent: 'flex-end', padding: margins.small },
    shade: { backgroundColor: colors.playButtonOverlay.background },
    title: { marginTop: margins.small, color: overlayMediaDetails.text.focused },
    info: { color: overlayMediaDetails.subtitle.focused },
    closeButton: {
      position: 'absolute',
      top: -closeIconDiameter / 2,
      end: -closeIconDiameter / 2,
      alignItems: 'center',
      justifyContent: 'center',
      width: closeIconDiameter,
      height: closeIconDiameter,
      borderRadius: radius.max,
      borderWidth: tile.borderPadding,
      borderColor: playerScreen.background,
      backgroundColor: colors.background.selected,
    },
    closeIcon: playerScreen.closeIcon,
  }),
);

export interface CtaTileProps {
  readonly cta: Cta;
  /** The title is on its way. */
  readonly showActivityIndicator: boolean;
  readonly onPress: (cta: Cta) => void;
  readonly onClose: (cta: Cta) => void;
  readonly onFocus?: () => void;
}

export function CtaTile({ cta, showActivityIndicator, onPress, onClose, onFocus }: CtaTileProps) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const info = joinInfo([formatKnownDuration(cta.duration), cta.genres[0]?.name]);
  const pictureUrl = mw.catalog.getPictureUrl({
    media: cta,
    type: PictureType.Tile,
    size: poster,
    mode: PictureMode.FIT,
    filters: [pictureFilters.fillBlur],
  });
  return (
    <View>
      <Interactive
        testID={`cta_tile_${humanCaseToSnakeCase(cta.title)}`}
        accessibilityLabel={cta.title}
        style={styles.card}
        styleFocused={styles.focusedCard}
        onPress={() => onPress(cta)}
        onFocus={onFocus}
      >
        {(isFocused) => (
          <>
            <View style={styles.poster}>
              {pictureUrl && <ZorvanImage source={{ uri: pictureUrl }} style={styles.picture} />}
              {showActivityIndicator ? (
                <View style={[styles.cover, styles.shade]}>
                  <Spinner />
                </View>
              ) : (
                (isMobile || isFocused) && (
                  <View style={[styles.cover, isMobile ? styles.corner : styles.shade]}>
                    <Icon type={IconType.Play} size={isMobile ? dimensions.icon.large : tile.iconHeight} shadow />
                  </View>
                )
              )}
            </View>
            <ZorvanText testID="title" textType={TextType.TileTitle} numberOfLines={1} style={styles.title}>
              {cta.title}
            </ZorvanText>
            {info && (
              <ZorvanText textType={TextType.TileInfo} numberOfLines={1} style={styles.info}>
                {info}
              </ZorvanText>
            )}
          </>
        )}
      </Interactive>
      {(isMobile || isMouseAvailable) && (
        <Interactive
          testID="cta_close"
          accessibilityLabel={t('common.close')}
          style={styles.closeButton}
          onPress={() => onClose(cta)}
        >
          <Icon type={IconType.CloseTile} size={size(27, 17)} color={styles.closeIcon} />
        </Interactive>
      )}
    </View>
  );
}
