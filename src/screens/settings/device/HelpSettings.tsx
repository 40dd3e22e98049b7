import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { canOpenLinks, openConsentLink } from '../../../ui/frame/consentLinks';
import { TextWithLinkButton } from '../../../ui/frame/form/fields/TextWithLinkButton';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { IconType } from '../../../ui/kit/icon/IconType';

export function HelpSettings() {
  const { t } = useTranslation();
  const { helpURL } = mw.configuration;
  const message = t('settings.helpMessage');
  return (
    <SettingsDetails title={t('settings.help')} testID="screen_settings_help" icon={IconType.HelpBig}>
      {canOpenLinks ? (
        <TextWithLinkButton text={message} linkLabel={helpURL} onLinkPress={() => openConsentLink(helpURL)} />
      ) : (
        <TextWithLinkButton text={`${message} ${helpURL}`} />
      )}
    </SettingsDetails>
  );
}
