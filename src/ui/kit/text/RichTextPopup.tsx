import { isBigScreen, isMobile } from '../../../platform/flags';
import { dimensions } from '../../foundation/dimensions';
import { getValue } from '../../foundation/getValue';
import { TextType } from '../../foundation/text/TextType';
import { createStyles } from '../../foundation/theme/createStyles';
import { Popup } from '../modal/Popup';
import { PopupAction } from '../modal/PopupAction';
import type { PopupProps } from '../modal/popupProps';
import { PortalLayerPriority } from '../modal/portals/PortalLayerPriority';
import { InteractiveScrollView } from './InteractiveScrollView';
import { RichText } from './RichText';
import type { RichTextProps } from './rich/RichTextComponent';

export interface RichTextPopupProps
  extends Omit<PopupProps, 'children'>,
    Pick<RichTextProps, 'textType' | 'linkStyle' | 'onLinkPress'> {
  /** HTML. */
  readonly content?: string | null;
}

/** Longer lines are hard to follow. */
const WIDTH = 1200;
const DEFAULT_ACTIONS = [PopupAction.POSITIVE];

const { margins } = dimensions;

const styles = createStyles({
  centred: { alignItems: 'center', justifyContent: 'center' },
  title: { paddingTop: getValue({ defaultValue: margins.xxxLarge, tablet: margins.xLarge, mobile: margins.medium }) },
  scrollView: { paddingHorizontal: margins.xxxxLarge, marginVertical: margins.xxxLarge },
  // Under the title. A long one takes all of the width.
  text: { alignSelf: 'center', maxWidth: '100%' },
});

export function RichTextPopup({ content, textType, linkStyle, onLinkPress, ...props }: RichTextPopupProps) {
  const {
    actions = DEFAULT_ACTIONS,
    titleType = TextType.FullScreenOverlay,
    layerPriority = PortalLayerPriority.ModalLow,
  } = props;
  const text = (
    <RichText
      htmlContent={content}
      textType={textType}
      linkStyle={linkStyle}
      onLinkPress={onLinkPress}
      containerStyle={styles.text}
    />
  );
  return (
    <Popup
      menuHasPreferredFocus
      focusPositiveAction
      menuStyle={isBigScreen && styles.centred}
      width={isMobile ? undefined : WIDTH}
      scrollable={isMobile}
      {...props}
      actions={actions}
      titleType={titleType}
      layerPriority={layerPriority}
      // A sheet's close bar belongs at its top.
      containerStyle={[isBigScreen && styles.centred, props.containerStyle]}
      titleStyle={[styles.title, props.titleStyle]}
    >
      {isBigScreen ? (
        <InteractiveScrollView focusWhenReady scrollEventThrottle={5} style={styles.scrollView}>
          {text}
        </InteractiveScrollView>
      ) : (
        text
      )}
    </Popup>
  );
}
