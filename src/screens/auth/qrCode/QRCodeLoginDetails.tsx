import { mw } from '../../../core/mw';
import type { TextKey } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { getValue } from '../../../ui/foundation/getValue';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { QRCodeRefreshButton } from './QRCodeRefreshButton';
import { QRCodeTokenStatus } from './QRCodeTokenStatus';
import { QRCodeWithPlaceholder } from './QRCodeWithPlaceholder';
import { UserCodeInfo } from './UserCodeInfo';
import { useQRCodeLoginPolling } from './useQRCodeLoginPolling';
import { useQRCodeToken } from './useQRCodeToken';

const { margins } = dimensions;

const TROUBLES: { readonly [Status in QRCodeTokenStatus]?: TextKey } = {
  [QRCodeTokenStatus.InitializeFailed]: 'externalLogin.qrLogin.error',
  [QRCodeTokenStatus.RefreshFailed]: 'externalLogin.qrLogin.error',
  [QRCodeTokenStatus.Expired]: 'externalLogin.qrLogin.qrCodeExpired',
};

const stylesUpdater = new StylesUpdater(({ externalLogin }) =>
  createStyles({
    alone: { marginTop: margins.xLarge, paddingBottom: margins.xxxLarge },
    description: { color: externalLogin.description, marginTop: margins.small },
    codes: { flexDirection: 'row', marginTop: margins.xLarge },
  }),
);

/** The whole sign-in, where a second device is the only way. */
export function QRCodeOnlyLoginDetails() {
  return (
    <View style={useStyles(stylesUpdater).alone}>
      <QRCodePanel size={getValue({ defaultValue: 280, mobile: 200 })} offersUserCode={false} />
    </View>
  );
}

/** The panel beside the form. */
export function QRCodeLoginDetails() {
  const size = getValue({ defaultValue: 240, mobile: 140 });
  return <QRCodePanel size={size} offersUserCode={mw.configuration.userCodeAuthenticationEnabled} />;
}

function QRCodePanel({ size, offersUserCode }: { readonly size: number; readonly offersUserCode: boolean }) {
  const styles = useStyles(stylesUpdater);
  const { t } = useTranslation();
  const { token, tokenStatus, refreshToken, expireToken } = useQRCodeToken();
  const isPolling = useQRCodeLoginPolling(tokenStatus, expireToken);
  const isLoading = tokenStatus === QRCodeTokenStatus.InitializeStarted;
  const hasUserCode = offersUserCode && Boolean(token?.verificationUri && token.userCode);
  const family = hasUserCode ? 'externalLogin.userCode' : 'externalLogin.qrLogin';

  return (
    <View testID="qr_code_login">
      <ZorvanText textType={TextType.Title1}>{t(`${family}.title`)}</ZorvanText>
      <ZorvanText role="status" style={styles.description}>
        {t(TROUBLES[tokenStatus] ?? 'externalLogin.qrLogin.description')}
      </ZorvanText>
      <View style={styles.codes}>
        <QRCodeWithPlaceholder
          url={isPolling ? token?.completeVerificationUri : ''}
          size={size}
          isLoading={isLoading}
        />
        {token && hasUserCode && <UserCodeInfo token={token} isValid={isPolling} />}
      </View>
      {!isPolling && !isLoading && (
        <QRCodeRefreshButton status={tokenStatus} text={t(`${family}.refresh`)} onPress={refreshToken} />
      )}
    </View>
  );
}
