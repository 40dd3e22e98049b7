/*
 * Draws the current step of a wizard inside a screen container whose header carries the title,
 * Back and the forward button. It holds no wizard state: the step, its index, the error and the
 * handlers come in as props, and presses go straight back out through them. The progress tracker
 * stands above the content when the step asks for it, or is handed to the step's own
 * `renderContent` to be placed there.
 */
import { Fragment } from 'react';
import { useTranslation } from '../../../i18n/useTranslation';
import { createStyles } from '../../foundation/theme/createStyles';
import { StylesUpdater, useStyles } from '../../foundation/theme/StylesUpdater';
import { ProgressTracker } from '../../kit/controls/ProgressTracker';
import { ErrorPopup } from '../../kit/modal/ErrorPopup';
import { ZorvanScreenContainer } from '../screen/ZorvanScreenContainer';
import { ForwardButton } from './ForwardButton';
import type { WizardFormProps } from './Wizard';

const stylesUpdater = new StylesUpdater(({ doubleBackground }) =>
  createStyles({ header: { backgroundColor: doubleBackground.top } }),
);

export function WizardPiccolo(props: WizardFormProps) {
  const { currentStep, stepIndex, numberOfSteps, title, onBackPress, onForwardPress } = props;
  const { t } = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Without a step the empty object leaves both flags true, so the header also tests `currentStep`
  // before it shows either button.
  const { showForwardButton = true, showBackButton = true, embedElements, showStepper } = currentStep ?? {};
  const tracker = <ProgressTracker currentStep={stepIndex} numberOfSteps={numberOfSteps} />;
  return (
    <ZorvanScreenContainer
      testID={props.testID}
      mobileHeaderProps={{
        title: currentStep ? title : undefined,
        showBackButton: currentStep !== undefined && showBackButton,
        hideNativeBackButton: true,
        onBackPress,
        rightContent: currentStep && showForwardButton && (
          <ForwardButton text={currentStep.forwardButtonText} onPress={onForwardPress} />
        ),
        style: [currentStep?.mobileHeaderStyle, styles.header],
      }}
      // The device's own Back must not throw away what has been entered so far.
      onBackButtonPressed={() => {
        onBackPress();
        return true;
      }}
    >
      {!embedElements && showStepper && tracker}
      <Fragment key={stepIndex}>
        {embedElements ? currentStep?.renderContent({ tracker }) : currentStep?.renderContent()}
      </Fragment>
      <ErrorPopup error={props.error} buttonLabel={t('common.ok')} onClose={props.onErrorPopupClose} />
    </ZorvanScreenContainer>
  );
}
