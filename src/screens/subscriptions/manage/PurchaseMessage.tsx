import { isBigScreen } from '../../../platform/flags';
import { getMessageFlowPurchaseDescription } from '../../../services/payment/purchaseMessage';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { useAsyncRequest } from '../../../ui/foundation/hooks/useAsyncRequest';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../../ui/foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { consentLinkStyle, openConsentLink } from '../../../ui/frame/consentLinks';
import { Icon } from '../../../ui/kit/icon/Icon';
import { IconType } from '../../../ui/kit/icon/IconType';
import { RichText } from '../../../ui/kit/text/RichText';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { icon, margins, radius } = dimensions;

const textType = isBigScreen ? TextType.Callout : TextType.SubscriptionCallToChangeMessage;

const stylesUpdater = new LaterStylesUpdater(({ subscriptionScreen, settingsScreen: { subscriptions } }) => ({
  iconColor: subscriptions.warningIconColor,
  ...createStyles({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: isBigScreen ? 'center' : undefined,
      padding: margins.large,
      marginBottom: margins.xLarge,
      borderRadius: size(radius.small, radius.large),
      backgroundColor: isBigScreen ? subscriptionScreen.warningBackground : subscriptions.messageBackground,
    },
    text: { flexShrink: 1, marginStart: margins.medium, color: subscriptions.messageColor },
  }),
}));

/** Where subscriptions are bought and changed elsewhere: the operator's own words for that, or else the text. */
export function PurchaseMessage({ text }: { readonly text: string }) {
  const styles = useStyles(stylesUpdater);
  const { data, isLoading } = useAsyncRequest(() => getMessageFlowPurchaseDescription());
  if (isLoading) return null;
  return (
    <View style={styles.box}>
      {data ? (
        <RichText htmlContent={data} textType={textType} linkStyle={consentLinkStyle} onLinkPress={openConsentLink} />
      ) : (
        <>
          <Icon type={IconType.Warning} size={size(icon.medium, icon.xxsmall)} color={styles.iconColor} />
          <ZorvanText textType={textType} style={styles.text}>
            {text}
          </ZorvanText>
        </>
      )}
    </View>
  );
}
