import { useState } from 'react';
import { Log } from '../../../core/log';
import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { tellSettingsError } from '../../../ui/frame/settings/useProfileSettings';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';

/** Which of the operator's systems serves this device. Whoever is signed in signs in anew, at the other one. */
export function BackOfficeSelect() {
  const { t } = useTranslation();
  const [isChanging, setIsChanging] = useState(false);
  const current = mw.bo.getBackOfficeCode();
  const { selectableBackOffices } = mw.configuration;

  const change = async (code: string) => {
    if (code === current) return;
    setIsChanging(true);
    try {
      await (mw.bo.isLoggedIn ? mw.bo.logoutAndSaveBackOffice(code) : mw.bo.setBackOffice(code));
    } catch (error) {
      Log.error('BackOfficeSelect', 'onBackOfficeChange', error);
      // At the sign-in, where the application itself tells of it, this never ends.
      void tellSettingsError(error);
    } finally {
      setIsChanging(false);
    }
  };
  return (
    <ChoiceRow
      title={t('settings.backoffice')}
      message={mw.bo.isLoggedIn ? t('settings.backofficeMessage') : undefined}
      testID="button_backoffice_selection"
      value={current}
      options={selectableBackOffices.flatMap(({ code }) => code ?? [])}
      nameOption={(code) => selectableBackOffices.find((offered) => offered.code === code)?.name ?? code}
      loading={isChanging}
      onChange={(code) => void change(code)}
    />
  );
}
