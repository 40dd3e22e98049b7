import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import type { SSOUserActionPayload } from '../ssoEvents';
import { CustomSSOActionType } from '../ssoEvents';
import type { NextStep } from './openIdTypes';
import { StepGrantType } from './openIdTypes';

const KIND_OF_GRANT = new Map<string, CustomSSOActionType>([
  [StepGrantType.SingleChoice, CustomSSOActionType.SingleChoice],
  [StepGrantType.MultiChoice, CustomSSOActionType.MultiChoice],
  [StepGrantType.InputValue, CustomSSOActionType.InputValue],
]);

export function kindOfStep({ grantType }: NextStep): CustomSSOActionType | undefined {
  return KIND_OF_GRANT.get(grantType);
}

/** The aliases chosen, or the value typed. The viewer is not asked where there is only one thing to choose. */
export async function answerStep(
  step: NextStep,
  askViewer: (question: SSOUserActionPayload) => void,
): Promise<readonly string[]> {
  const { stepId: id, messageId: message, choices } = step;
  const type = kindOfStep(step);
  if (type === CustomSSOActionType.SingleChoice || type === CustomSSOActionType.MultiChoice) {
    if (choices.length === 0) throw new MWError(MWErrorType.SSOInvalidResponse, `no choises with user action: ${type}`);
    if (choices.length === 1) return choices.map(({ alias }) => alias);
  }
  return new Promise((resolve, reject) => {
    askViewer({
      id,
      type,
      message,
      choices,
      onUserResponse: ({ selectedChoices }) => resolve(selectedChoices),
      onUserCancel: () => reject(new MWError(MWErrorType.SSOCanceledByUser)),
    });
  });
}
