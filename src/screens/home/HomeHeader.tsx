import { memo, useState } from 'react';
import { Logo } from '../../../packages/brand/Logo';
import { mw } from '../../core/mw';
import { formatTime } from '../../i18n/formatTime';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen } from '../../platform/flags';
import { useAppContext } from '../../ui/foundation/AppContext';
import { dimensions } from '../../ui/foundation/dimensions';
import { View } from '../../ui/foundation/elements/View';
import { TextType } from '../../ui/foundation/text/TextType';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../ui/kit/icon/IconType';
import { Popup } from '../../ui/kit/modal/Popup';
import { popupDefaultActions } from '../../ui/kit/modal/PopupAction';
import { ZorvanText } from '../../ui/kit/text/ZorvanText';
import { useNowMs } from '../browse/now';

const { screen, buttons, margins, logo } = dimensions;

const styles = createStyles({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    height: screen.container.paddingTop + buttons.standard,
    paddingTop: screen.container.paddingTop,
  },
  end: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  signOut: { marginStart: margins.xLarge },
});

export const HomeHeader = memo(function HomeHeader({ canSignOut = true }: { readonly canSignOut?: boolean }) {
  return (
    <header className="home-header">
      <View style={styles.header}>
        <Logo height={logo.default.height} />
        <View style={styles.end}>
          {isBigScreen && <Clock />}
          {canSignOut && mw.configuration.isLogoutEnabled && <SignOutButton />}
        </View>
      </View>
    </header>
  );
});

function Clock() {
  return (
    <ZorvanText textType={TextType.Headline} testID="clock">
      {formatTime(useNowMs())}
    </ZorvanText>
  );
}

export function SignOutButton() {
  const { t } = useTranslation();
  const { logout } = useAppContext();
  const [isAsking, setIsAsking] = useState(false);
  return (
    <>
      <ZorvanButton
        theme={ZorvanButtonTheme.Icon}
        icon={{ type: IconType.MenuLogout, size: dimensions.icon.small, overrideSize: isBigScreen }}
        text={t('common.logout')}
        testID="button_logout"
        style={styles.signOut}
        onPress={() => setIsAsking(true)}
      />
      <Popup
        visible={isAsking}
        title={t('home.signOutQuestion')}
        actions={popupDefaultActions}
        positiveLabel={t('common.logout')}
        onPositive={logout}
        onClose={() => setIsAsking(false)}
      />
    </>
  );
}
