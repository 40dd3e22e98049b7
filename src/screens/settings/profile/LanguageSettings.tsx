import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { useLanguageNames } from '../../../ui/foundation/text/useLanguageNames';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { useProfileSettings } from '../../../ui/frame/settings/useProfileSettings';
import { ChoiceRow } from '../../../ui/kit/controls/rows/ChoiceRow';
import { IconType } from '../../../ui/kit/icon/IconType';

export function LanguageSettings() {
  const { t } = useTranslation();
  const nameLanguage = useLanguageNames();
  const { values, change } = useProfileSettings();
  const { uiLanguages, defaultUILanguage } = mw.configuration;
  return (
    <SettingsDetails title={t('settings.language')} testID="screen_settings_language" icon={IconType.LanguageBig}>
      {uiLanguages.length > 1 && (
        <ChoiceRow
          title={t('settings.interface')}
          testID="button_ui_languages"
          value={values.uiLanguage ?? defaultUILanguage}
          options={uiLanguages}
          nameOption={nameLanguage}
          onChange={(language) => void change('uiLanguage', language)}
        />
      )}
    </SettingsDetails>
  );
}
