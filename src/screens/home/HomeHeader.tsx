import { useState } from 'react';
import { useTranslation } from '../../i18n/useTranslation';
import { isBigScreen } from '../../platform/flags';
import { useAppContext } from '../../ui/foundation/AppContext';
import { dimensions } from '../../ui/foundation/dimensions';
import { createStyles } from '../../ui/foundation/theme/createStyles';
import { ZorvanButton } from '../../ui/kit/buttons/ZorvanButton';
import { ZorvanButtonTheme } from '../../ui/kit/buttons/ZorvanButtonTheme';
import { IconType } from '../../ui/kit/icon/IconType';
import { Popup } from '../../ui/kit/modal/Popup';
import { popupDefaultActions } from '../../ui/kit/modal/PopupAction';

const styles = createStyles({ signOut: { marginStart: dimensions.margins.xLarge } });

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
