/*
 * Shows the sign-in steps that ask the user something, either a custom login step or a consent.
 * Step picks the screen by whether a consent is given, and builds the choices for the login step
 * from a count.
 */
import { CustomSSOActionType } from '../../../backoffice/core/sso/ssoEvents';
import type { ConsentDefinition } from '../../../model/account/customer';
import { ConsentType } from '../../../model/account/customer';
import { ConsentsScreen } from '../../../shell/signInSteps/ConsentsScreen';
import { CustomLoginStepScreen } from '../../../shell/signInSteps/CustomLoginStepScreen';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';
import { sampleHtml } from '../sampleHtml';
import { longText, shortText } from '../sampleTexts';

/**
 * A consent takes precedence: when it is set, the other three props are ignored.
 */
interface Props {
  readonly type?: CustomSSOActionType;
  readonly message?: string;
  readonly choiceCount?: number;
  readonly consent?: Partial<ConsentDefinition>;
}

/**
 * The base for both consent stories; the fields that a story gives replace these.
 */
const terms: ConsentDefinition = {
  name: 'terms',
  version: '1',
  type: ConsentType.Mandatory,
  title: 'Terms of use',
  consent: sampleHtml,
  isDefaultChecked: false,
};

/** Without an operator no consent can be stored, so each answer shows the failure. */
function Step({ type, message = 'Which home is this?', choiceCount = 3, consent }: Props) {
  // An empty object is truthy, so the mandatory story shows the terms unchanged, while the
  // optional one replaces type and text.
  if (consent) return <ConsentsScreen consents={[{ ...terms, ...consent }]} onHandled={action('onHandled')} />;
  // A count of 3 gives the aliases 0, 1 and 2. The second label is the long text; the others end
  // in 1 and 3, one above their alias.
  const choices = Array.from({ length: choiceCount }, (_, index) => ({
    alias: `${index}`,
    label: index === 1 ? longText : `${shortText} ${index + 1}`,
  }));
  return (
    <CustomLoginStepScreen
      type={type}
      message={message}
      choices={choices}
      onNextStep={action('onNextStep')}
      onCancelStep={action('onCancelStep')}
    />
  );
}

export default defineStories<Props>({
  component: Step,
  args: {},
  stories: {
    'Single choice': { type: CustomSSOActionType.SingleChoice },
    'Several choices': { type: CustomSSOActionType.MultiChoice },
    'Many choices': {
      type: CustomSSOActionType.MultiChoice,
      message: 'Which of these homes of your household should this device belong to from today on?',
      choiceCount: 12,
    },
    'Typed value': { type: CustomSSOActionType.InputValue },
    'Unknown step': {},
    'Mandatory consent': { consent: {} },
    'Optional consent': { consent: { type: ConsentType.Optional, consent: `<p>${longText}</p>` } },
  },
});
