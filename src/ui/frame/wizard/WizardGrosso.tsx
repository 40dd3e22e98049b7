import { useTranslation } from '../../../i18n/useTranslation';
import { dimensions } from '../../foundation/dimensions';
import { View } from '../../foundation/elements/View';
import { laterDimensions } from '../../foundation/laterDimensions';
import { STBMenuState } from '../../foundation/navigation/STBMenuState';
import { TextType } from '../../foundation/text/TextType';
import { createStyles, defaultStyles } from '../../foundation/theme/createStyles';
import { LaterStylesUpdater } from '../../foundation/theme/LaterStylesUpdater';
import { useStyles } from '../../foundation/theme/StylesUpdater';
import { ProgressTracker } from '../../kit/controls/ProgressTracker';
import { FocusParent } from '../../kit/focus/FocusParent';
import { ErrorPopup } from '../../kit/modal/ErrorPopup';
import { ZorvanText } from '../../kit/text/ZorvanText';
import { ZorvanScreenContainer } from '../screen/ZorvanScreenContainer';
import { ForwardButton } from './ForwardButton';
import type { WizardFormProps } from './Wizard';

const { margins } = dimensions;
const { wizard } = laterDimensions;

const stylesUpdater = new LaterStylesUpdater(({ settingsScreen }) =>
  createStyles({
    title: { alignItems: 'center', justifyContent: 'center', height: wizard.title.height },
    titleText: { color: settingsScreen.title },
    button: { alignItems: 'center', marginVertical: margins.xLarge },
  }),
);

export function WizardGrosso(props: WizardFormProps) {
  const { currentStep, stepIndex, numberOfSteps, title, onBackPress, onForwardPress } = props;
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  const isEmbedding = currentStep?.embedElements;
  const header = <Header title={title} />;
  const tracker = <ProgressTracker currentStep={stepIndex} numberOfSteps={numberOfSteps} />;
  const forwardButton = (
    <ForwardButton
      text={currentStep?.forwardButtonText}
      // A step that has placed the button has also decided where the viewer begins.
      hasTvPreferredFocus={!isEmbedding}
      onPress={onForwardPress}
    />
  );
  const goBack = () => {
    onBackPress();
    return true;
  };
  return (
    <ZorvanScreenContainer testID={props.testID} menuState={STBMenuState.Hidden} onBackButtonPressed={goBack}>
      <FocusParent key={stepIndex} trapFocus holdFocus debugName="WizardContent.Container" style={defaultStyles.flex1}>
        {!isEmbedding && header}
        {!isEmbedding && currentStep?.showStepper && tracker}
        {isEmbedding ? currentStep.renderContent({ forwardButton, header, tracker }) : currentStep?.renderContent()}
        {!isEmbedding && <View style={styles.button}>{forwardButton}</View>}
      </FocusParent>
      <ErrorPopup error={props.error} buttonLabel={t('common.ok')} onClose={props.onErrorPopupClose} />
    </ZorvanScreenContainer>
  );
}

function Header({ title }: { readonly title: string }) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.title}>
      <ZorvanText role="heading" aria-level={1} testID="title" textType={TextType.Headline} style={styles.titleText}>
        {title}
      </ZorvanText>
    </View>
  );
}
