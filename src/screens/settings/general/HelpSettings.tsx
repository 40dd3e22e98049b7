import { mw } from '../../../core/mw';
import { useTranslation } from '../../../i18n/useTranslation';
import { TextType } from '../../../ui/foundation/text/TextType';
import { canOpenLinks, openConsentLink } from '../../../ui/frame/consentLinks';
import { TextWithLinkButton } from '../../../ui/frame/form/fields/TextWithLinkButton';
import { SettingsDetails } from '../../../ui/frame/settings/SettingsDetails';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';

export function HelpSettings() {
  const { t } = useTranslation();
  const { helpURL } = mw.configuration;
  const message = t('settings.helpMessage');
  return (
    <SettingsDetails title={t('settings.help')} testID="screen_settings_help" icon={IconType.HelpBig}>
      <ZorvanText textType={TextType.DialogMessage}>{canOpenLinks ? message : `${message} ${helpURL}`}</ZorvanText>
      {canOpenLinks && <TextWithLinkButton linkLabel={helpURL} onLinkPress={() => openConsentLink(helpURL)} />}
    </SettingsDetails>
  );
}
