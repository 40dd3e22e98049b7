import { useTranslation } from '../../../i18n/useTranslation';
import { isBigScreen, isPhone } from '../../../platform/flags';
import { dimensions } from '../../../ui/foundation/dimensions';
import { View } from '../../../ui/foundation/elements/View';
import { TextType } from '../../../ui/foundation/text/TextType';
import { createStyles } from '../../../ui/foundation/theme/createStyles';
import type { WizardElements, WizardStep } from '../../../ui/frame/wizard/WizardStep';
import { IconType } from '../../../ui/kit/icon/IconType';
import { ZorvanText } from '../../../ui/kit/text/ZorvanText';
import { ProfileSwitcher } from '../select/ProfileSwitcher';
import type { NewProfileConfig } from './newProfileConfig';

interface Props extends Pick<WizardElements, 'forwardButton'> {
  readonly profileName: string;
}

const { margins } = dimensions;

const styles = createStyles({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: isPhone ? 'flex-start' : 'center',
    paddingHorizontal: margins.xLarge,
  },
  title: { marginVertical: margins.xxLarge, textAlign: 'center' },
});

export function createSummaryPage(config: NewProfileConfig, forwardButtonText: string): WizardStep {
  return {
    title: '',
    embedElements: isBigScreen,
    showBackButton: false,
    forwardButtonText,
    renderContent: (elements) => (
      <WizardSummaryPage profileName={config.name ?? ''} forwardButton={elements?.forwardButton} />
    ),
    onConfirm: async () => ({ ok: true }),
  };
}

function WizardSummaryPage({ profileName, forwardButton }: Props) {
  const { t } = useTranslation();
  return (
    <View style={styles.page}>
      <ZorvanText role="heading" aria-level={1} testID="title" textType={TextType.Title} style={styles.title}>
        {t('profileWizard.wizardDone')}
      </ZorvanText>
      <ProfileSwitcher profileName={profileName} iconProps={{ type: IconType.Check }} actions={forwardButton} />
    </View>
  );
}
