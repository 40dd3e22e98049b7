import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { isTitle } from '../../../model/media/guards';
import type { MediaObject } from '../../../model/media/MediaObject';
import type { Size } from '../../../model/pictures/Picture';
import { isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles, defaultStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { MediaTags } from '../../browse/info/laterTileIcons';
import { useNowMs } from '../../browse/now';
import { FadingPicture } from '../../browse/tiles/FadingPicture';
import { ProgressBar } from '../../browse/tiles/ProgressBar';
import { PromotionalBannerMode } from '../../pages/banners/PromotionalBannerMode';
import { PreviewButton } from '../../player/preview/PreviewButton';
import type { PromotionalBannerFormProps } from '../bannerProps';
import { BannerButtons } from './BannerButtons';
import type { PictureFrameProps } from './BannerPicture';
import { BannerPicture } from './BannerPicture';
import { BannerRating } from './BannerRating';
import { getPromotionalBannerDetailsActions, PromotionalBannerAction } from './bannerActions';
import { factsStyles } from './factsStyles';
import { useMediaFacts } from './useMediaFacts';

const { margins } = dimensions;

const stylesUpdater = new StylesUpdater(({ promotionalBanner, defaultColors }) =>
  createStyles({
    source: { color: defaultColors.secondaryText },
    tags: { marginStart: margins.small },
    title: { marginTop: margins.xsmall, marginBottom: margins.xsmall },
    centred: { textAlign: 'center' },
    synopsis: { marginTop: margins.small, color: promotionalBanner.synopsis.text },
  }),
);

interface BannerPageProps extends PromotionalBannerFormProps {
  readonly media: MediaObject;
  readonly posterSize: Size;
  /** For what all pages share. */
  readonly roomBelow: number;
  onAction(action: PromotionalBannerAction, media: MediaObject, options?: { readonly fullScreen: boolean }): void;
}

/** One item on a touch screen. */
export function BannerPage({ media, posterSize, roomBelow, onAction, ...props }: BannerPageProps) {
  const { mode, settings } = props;
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { factsLine, factsText } = useStyles(factsStyles);
  const isHero = mode === PromotionalBannerMode.Hero;
  const facts = useMediaFacts(media, false, isHero);
  // The buttons follow the clock.
  useNowMs();
  const hasFullScreenButton = isHero && settings.showFullScreenIcon === true;
  const actions = getPromotionalBannerDetailsActions({ item: media, mode, hasFullScreenButton });
  const play = isTitle(media) ? PromotionalBannerAction.StartTitlePlayback : PromotionalBannerAction.StartEventPlayback;
  return (
    <>
      <BannerPicture
        {...props}
        media={media}
        size={posterSize}
        Frame={Poster}
        button={
          hasFullScreenButton && (
            <PreviewButton
              icon={IconType.FullScreen}
              label={t('preview.fullScreen')}
              onPress={() => onAction(play, media, { fullScreen: true })}
            />
          )
        }
      />
      <div className="promo-texts" style={{ bottom: roomBelow }}>
        {isHero && (
          <View style={defaultStyles.row}>
            <ZorvanText textType={TextType.TileSubhead} numberOfLines={1} style={styles.source}>
              {facts.source}
            </ZorvanText>
            <View style={styles.tags}>
              <MediaTags media={facts.subject} />
            </View>
          </View>
        )}
        <ZorvanText
          textType={isHero && isPhone ? TextType.DialogTitle : TextType.FullScreenOverlay}
          // There is no other place to read a long one.
          numberOfLines={4}
          style={[styles.title, !isHero && styles.centred]}
        >
          {facts.name}
        </ZorvanText>
        <View style={factsLine}>
          {facts.facts && (
            <ZorvanText textType={TextType.SubscriptionDescription} numberOfLines={1} style={factsText}>
              {facts.facts}
            </ZorvanText>
          )}
          <BannerRating media={facts.subject} />
        </View>
        {isHero && (
          <ZorvanText textType={TextType.SubscriptionDescription} numberOfLines={2} style={styles.synopsis}>
            {facts.synopsis}
          </ZorvanText>
        )}
        {facts.progress && (
          <div className="promo-progress">
            <ProgressBar progress={facts.progress.share} />
          </div>
        )}
        <div className="promo-buttons">
          <BannerButtons media={media} actions={actions} onPress={onAction} />
        </div>
      </div>
    </>
  );
}

function Poster({ url, size, isBlocked, children }: PictureFrameProps) {
  const fit: object = { '--fit': mw.configuration.mobilePromotionalBannerResizeMode };
  const cover = (
    <div className="promo-cover">
      {isBlocked && <Icon type={IconType.Lock} size={dimensions.icon.large} color="currentColor" />}
    </div>
  );
  return (
    <div className="promo-poster" style={{ ...size, ...fit }}>
      <FadingPicture url={url} className="tile-picture" fallback={cover} />
      {children}
    </div>
  );
}
