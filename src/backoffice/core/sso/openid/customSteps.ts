import { MWError } from '../../../../core/errors';
import { MWErrorType } from '../../../../core/errorTypes';
import { objectToRequestParams } from '../../http/forms';
import { getBearerAuthorizationHeader } from '../authorizationHeaders';
import type { SSOUserActionPayload } from '../ssoEvents';
import { CustomSSOActionType } from '../ssoEvents';
import { post } from './OpenIdApi';
import type { NextStep, OpenIdConfiguration, OpenIdRequest } from './openIdTypes';
import { StepGrantType } from './openIdTypes';

const KIND_OF_GRANT = new Map<string, CustomSSOActionType>([
  [StepGrantType.SingleChoice, CustomSSOActionType.SingleChoice],
  [StepGrantType.MultiChoice, CustomSSOActionType.MultiChoice],
  [StepGrantType.InputValue, CustomSSOActionType.InputValue],
]);

/** The aliases chosen, or the value typed. The viewer is not asked where there is only one thing to choose. */
export async function answerStep(
  step: NextStep,
  askViewer: (question: SSOUserActionPayload) => void,
): Promise<readonly string[]> {
  const { grantType, stepId: id, messageId: message, choices } = step;
  const type = KIND_OF_GRANT.get(grantType);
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

export function createAnswerRequest(
  configuration: OpenIdConfiguration,
  token: string,
  { grantType, stepId }: NextStep,
  answer: readonly string[],
): OpenIdRequest {
  const step = objectToRequestParams({ grant_type: grantType, step_id: stepId });
  const body = `${step}&${answerToForm(answer, KIND_OF_GRANT.get(grantType))}`;
  return post(configuration.token_endpoint, getBearerAuthorizationHeader(token), body);
}

function answerToForm(choices: readonly string[], kind: CustomSSOActionType | undefined): string {
  const [first = ''] = choices;
  switch (kind) {
    case CustomSSOActionType.SingleChoice:
      return objectToRequestParams({ selected_choice: first });
    case CustomSSOActionType.InputValue:
      return objectToRequestParams({ value: first });
    case CustomSSOActionType.MultiChoice:
      return choices.map((choice) => objectToRequestParams({ selected_choices: choice })).join('&');
    default:
      return '';
  }
}
