import { useState } from 'react';
import { mw } from '../../../core/mw';
import type { TextKey } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { size } from '../../../ui/foundation/scales';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { CredentialsLoginBottomMenu, isGuestBrowsingOffered } from '../CredentialsLoginBottomMenu';
import { LoginPage } from '../LoginPage';
import { OfflinePopup } from '../OfflinePopup';
import { useLoginPoster } from '../poster/Poster';
import { QRCodeRefreshButton } from './QRCodeRefreshButton';
import { QRCodeTokenStatus } from './QRCodeTokenStatus';
import { QRCodeWithPlaceholder } from './QRCodeWithPlaceholder';
import { UserCodeInfo } from './UserCodeInfo';
import { useQRCodeLoginPolling } from './useQRCodeLoginPolling';
import { useQRCodeToken } from './useQRCodeToken';

const { margins } = dimensions;

/** A camera reads a code from ten times its width: on a usual television, from the sofa three metres away. */
const CODE_SIZE = size(420, 200);

const TROUBLES: { readonly [Status in QRCodeTokenStatus]?: TextKey } = {
  [QRCodeTokenStatus.InitializeFailed]: 'externalLogin.qrLogin.error',
  [QRCodeTokenStatus.RefreshFailed]: 'externalLogin.qrLogin.error',
  [QRCodeTokenStatus.Expired]: 'externalLogin.qrLogin.qrCodeExpired',
};

const stylesUpdater = new StylesUpdater(({ externalLogin }) =>
  createStyles({
    panel: { alignItems: 'flex-start' },
    description: { color: externalLogin.description, marginTop: margins.small, marginBottom: margins.large },
  }),
);

/** The whole sign-in, where a second device is the only way. */
export function QRCodeOnlyLogin() {
  const { texts, code } = useQRCodeLogin(false);
  const poster = useLoginPoster();
  return (
    <LoginPage testID="screen_qrCodeOnlyLogin" title={texts.title} subtitle={texts.description} poster={poster}>
      <View testID="qr_code_login" style={useStyles(stylesUpdater).panel}>
        {code}
      </View>
      <CredentialsLoginBottomMenu browseWithoutAccountEnabled={isGuestBrowsingOffered()} />
      <OfflinePopup />
    </LoginPage>
  );
}

/** The panel beside the form. */
export function QRCodeLoginDetails() {
  const styles = useStyles(stylesUpdater);
  const { texts, code } = useQRCodeLogin(mw.configuration.userCodeAuthenticationEnabled);
  return (
    <View testID="qr_code_login" style={styles.panel}>
      <ZorvanText textType={TextType.Title1}>{texts.title}</ZorvanText>
      <ZorvanText role="status" style={styles.description}>
        {texts.description}
      </ZorvanText>
      {code}
    </View>
  );
}

function useQRCodeLogin(offersUserCode: boolean) {
  const { t } = useTranslation();
  const { token, tokenStatus, refreshToken, endAttempt } = useQRCodeToken();
  const isPolling = useQRCodeLoginPolling(tokenStatus, endAttempt);
  const isLoading = tokenStatus === QRCodeTokenStatus.InitializeStarted;
  // Once offered it stays, so that the focus doesn't leave it for another part of the screen.
  const [isRefreshOffered, setIsRefreshOffered] = useState(false);
  if (!isPolling && !isLoading && !isRefreshOffered) setIsRefreshOffered(true);
  const hasUserCode = offersUserCode && Boolean(token?.verificationUri && token.userCode);
  const family = hasUserCode ? 'externalLogin.userCode' : 'externalLogin.qrLogin';
  const code = (
    <>
      <QRCodeWithPlaceholder
        url={isPolling ? token?.completeVerificationUri : ''}
        size={CODE_SIZE}
        isLoading={isLoading}
      />
      {token && hasUserCode && <UserCodeInfo token={token} isValid={isPolling} />}
      {isRefreshOffered && (
        <QRCodeRefreshButton status={tokenStatus} text={t(`${family}.refresh`)} onPress={refreshToken} />
      )}
    </>
  );
  const description = t(TROUBLES[tokenStatus] ?? 'externalLogin.qrLogin.description');
  return { texts: { title: t(`${family}.title`), description }, code };
}
