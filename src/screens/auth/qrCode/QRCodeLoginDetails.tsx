import { mw } from '../../../core/mw';
import type { TextKey } from '../../../i18n/textKeys';
import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../../ui/foundation/theme/StylesUpdater';
import { Spinner } from '../../../ui/kit/Spinner';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { CredentialsLoginBottomMenu, isGuestBrowsingOffered } from '../CredentialsLoginBottomMenu';
import { LoginFrame, LoginLogo } from '../LoginFrame';
import { OfflinePopup } from '../OfflinePopup';
import { PosterHalf, useLoginPoster } from '../poster/Poster';
import { QRCodeRefreshButton } from './QRCodeRefreshButton';
import { QRCodeTokenStatus } from './QRCodeTokenStatus';
import { QRCodeWithPlaceholder } from './QRCodeWithPlaceholder';
import { UserCodeInfo } from './UserCodeInfo';
import { useQRCodeLoginPolling } from './useQRCodeLoginPolling';
import { useQRCodeToken } from './useQRCodeToken';

const { margins, overscan } = dimensions;

/** A camera reads a code from ten times its width: on a usual television, from the sofa three metres away. */
const ONLY_CODE_SIZE = 420;
/** With the address and the user code at its side. */
const SHARED_CODE_SIZE = 320;

const TROUBLES: { readonly [Status in QRCodeTokenStatus]?: TextKey } = {
  [QRCodeTokenStatus.InitializeFailed]: 'externalLogin.qrLogin.error',
  [QRCodeTokenStatus.RefreshFailed]: 'externalLogin.qrLogin.error',
  [QRCodeTokenStatus.Expired]: 'externalLogin.qrLogin.qrCodeExpired',
};

const stylesUpdater = new StylesUpdater(({ externalLogin }) =>
  createStyles({
    page: { flexGrow: 1, flexDirection: 'row', alignItems: 'stretch' },
    logo: { position: 'absolute', top: overscan.vertical, start: overscan.horizontal },
    half: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    panel: { alignItems: 'center', paddingHorizontal: margins.xxLarge },
    codes: { flexDirection: 'row', alignItems: 'center' },
    title: { marginTop: margins.large, textAlign: 'center' },
    description: { color: externalLogin.description, marginVertical: margins.medium, textAlign: 'center' },
  }),
);

/** The whole sign-in, where a second device is the only way. */
export function QRCodeOnlyLogin() {
  const styles = useStyles(stylesUpdater);
  const { isLoading, url, texts, refreshButton } = useQRCodeLogin(false);
  const poster = useLoginPoster();
  return (
    <LoginFrame testID="screen_qrCodeOnlyLogin" hasArtwork={!poster.url} style={styles.page}>
      <PosterHalf {...poster} />
      <View style={styles.half}>
        {isLoading ? (
          <Spinner />
        ) : (
          <View testID="qr_code_login" style={styles.panel}>
            <QRCodeWithPlaceholder url={url} size={ONLY_CODE_SIZE} />
            {texts}
            {refreshButton}
          </View>
        )}
        <CredentialsLoginBottomMenu hasDivider browseWithoutAccountEnabled={isGuestBrowsingOffered()} />
      </View>
      <View style={styles.logo}>
        <LoginLogo isHeading />
      </View>
      <OfflinePopup />
    </LoginFrame>
  );
}

/** The panel beside the form. */
export function QRCodeLoginDetails() {
  const styles = useStyles(stylesUpdater);
  const { isLoading, url, texts, userCode, refreshButton } = useQRCodeLogin(
    mw.configuration.userCodeAuthenticationEnabled,
  );
  if (isLoading) return <Spinner />;
  return (
    <View testID="qr_code_login" style={styles.panel}>
      {texts}
      <View style={styles.codes}>
        <QRCodeWithPlaceholder url={url} size={SHARED_CODE_SIZE} />
        {userCode}
      </View>
      {refreshButton}
    </View>
  );
}

function useQRCodeLogin(offersUserCode: boolean) {
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const { token, tokenStatus, refreshToken, endAttempt } = useQRCodeToken();
  const isPolling = useQRCodeLoginPolling(tokenStatus, endAttempt);
  const isLoading = tokenStatus === QRCodeTokenStatus.InitializeStarted;
  const hasUserCode = offersUserCode && Boolean(token?.verificationUri && token.userCode);
  const family = hasUserCode ? 'externalLogin.userCode' : 'externalLogin.qrLogin';
  return {
    isLoading,
    url: isPolling ? token?.completeVerificationUri : '',
    texts: (
      <>
        <ZorvanText textType={TextType.Title2} style={styles.title}>
          {t(`${family}.title`)}
        </ZorvanText>
        <ZorvanText role="status" textType={TextType.TableCell} style={styles.description}>
          {t(TROUBLES[tokenStatus] ?? 'externalLogin.qrLogin.description')}
        </ZorvanText>
      </>
    ),
    userCode: token && hasUserCode && <UserCodeInfo token={token} isValid={isPolling} />,
    refreshButton: !isPolling && !isLoading && (
      <QRCodeRefreshButton status={tokenStatus} text={t(`${family}.refresh`)} onPress={refreshToken} />
    ),
  };
}
