import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { size } from '../../foundation/scales';
import { TextType } from '../../foundation/text/TextType';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { Icon } from '../icon/Icon';
import { ZorvanText } from '../text/ZorvanText';
import { popupContentStylesUpdater } from './popupContentStyles';
import type { PopupHeadingProps } from './popupProps';

const ICON_SIZE = size(dimensions.icon.xxxLarge, dimensions.icon.xlarge, dimensions.icon.xxLarge);

export function PopupHeading({
  icon,
  title,
  titleType = TextType.DialogTitle,
  titleStyle,
  subtitle,
  subtitleType = TextType.Callout,
  subtitleStyle,
}: PopupHeadingProps) {
  const styles = useStyles(popupContentStylesUpdater);
  return (
    <>
      {icon && (
        <View style={styles.icon}>
          <Icon type={icon} size={ICON_SIZE} color={styles.iconColor} />
        </View>
      )}
      {title ? (
        <View style={styles.heading}>
          <ZorvanText textType={titleType} style={[styles.title, titleStyle]} testID="popup_title">
            {title}
          </ZorvanText>
          {subtitle ? (
            <ZorvanText textType={subtitleType} style={[styles.subtitle, subtitleStyle]} testID="popup_subtitle">
              {subtitle}
            </ZorvanText>
          ) : null}
        </View>
      ) : null}
    </>
  );
}
