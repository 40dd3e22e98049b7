import type { QRCodeToken } from '../../../backoffice/core/sso/SSOAdapter';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, opacity } = dimensions;

const styles = createStyles({
  column: { marginTop: margins.large },
  label: { opacity: opacity.xhigh },
  address: { marginVertical: margins.small },
  spent: { opacity: opacity.xlow },
});

/** For the viewer without a camera: where to go, and what to type there. A spent code keeps only its shape. */
export function UserCodeInfo({ token, isValid }: { readonly token: QRCodeToken; readonly isValid: boolean }) {
  const { t } = useTranslation();
  return (
    <View style={styles.column}>
      <ZorvanText textType={TextType.Callout} style={styles.label}>
        {t('externalLogin.userCode.enterSignInCode')}
      </ZorvanText>
      <ZorvanText testID="text_verification_uri" textType={TextType.BodyBold} numberOfLines={2} style={styles.address}>
        {token.verificationUri.replace(/^https?:\/\//, '')}
      </ZorvanText>
      <ZorvanText testID="text_user_code" textType={TextType.UserCode} style={!isValid && styles.spent}>
        {isValid ? token.userCode : token.userCode.replace(/\w/g, '□')}
      </ZorvanText>
    </View>
  );
}
