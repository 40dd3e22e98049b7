import type { QRCodeToken } from '../../../backoffice/core/sso/SSOAdapter';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

const { margins, opacity } = dimensions;

const styles = createStyles({
  column: { flexShrink: 1, marginStart: margins.large },
  // Never cut: an address that isn't whole is of no use.
  address: { overflowWrap: 'anywhere' },
  label: { marginVertical: margins.medium, opacity: opacity.xhigh },
  code: { whiteSpace: 'nowrap' },
  spent: { opacity: opacity.xlow },
});

/** For the viewer without a camera: where to go, and what to type there. A spent code keeps only its shape. */
export function UserCodeInfo({ token, isValid }: { readonly token: QRCodeToken; readonly isValid: boolean }) {
  const { t } = useTranslation();
  const address = token.verificationUri.replace(/^https?:\/\//, '');
  return (
    <View style={styles.column}>
      <ZorvanText testID="text_verification_uri" textType={findAddressType(address.length)} style={styles.address}>
        {address}
      </ZorvanText>
      <ZorvanText textType={TextType.TableCell} style={styles.label}>
        {t('externalLogin.userCode.enterSignInCode')}
      </ZorvanText>
      <ZorvanText testID="text_user_code" textType={TextType.UserCode} style={[styles.code, !isValid && styles.spent]}>
        {isValid ? token.userCode : token.userCode.replace(/\w/g, '□')}
      </ZorvanText>
    </View>
  );
}

function findAddressType(length: number): TextType {
  if (length <= 36) return TextType.DetailsTitleHybrid;
  return length <= 59 ? TextType.DetailsSubtitleHybrid : TextType.SettingsSubheadBold;
}
