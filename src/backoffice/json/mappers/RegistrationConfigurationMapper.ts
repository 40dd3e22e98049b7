/*
 * Reads the operator's configuration of the registration form and refuses one that can't be used.
 * The work is split in two: fixOrderOfRegistrationSteps arranges the raw steps, and
 * registrationConfigurationFromJson parses them in the order it finds them. The parser doesn't
 * sort, so a configuration listed in another order has to pass through the first function before
 * it. Each refusal is an MWError of type ImproperConfiguration.
 */
import { MWError } from '../../../core/errors';
import { MWErrorType } from '../../../core/errorTypes';
import type { Fields } from '../../../core/lenient';
import { fieldsOf, idOf, recordsOf, textOf } from '../../../core/lenient';
import { compactMap } from '../../../core/lists';
import { asNumber } from '../../../core/wire';
import type {
  RegistrationConfiguration,
  RegistrationField,
  RegistrationStep,
} from '../../../model/account/registration';
import { RegistrationStepAction } from '../../../model/account/registration';

const { CreateAccount, ExternalCreateAccount, UpdateAccount, SelectPackage } = RegistrationStepAction;

/**
 * Typed as unknown so that includes accepts an action straight from the JSON.
 */
const CREATING_ACTIONS: readonly unknown[] = [CreateAccount, ExternalCreateAccount];
/**
 * Each inner list is one place in the order. The two creating actions share the first place, so at
 * most one of them is kept.
 */
const STEP_ORDER: readonly (readonly unknown[])[] = [CREATING_ACTIONS, [UpdateAccount], [SelectPackage]];

/** Keeps the first step of each kind: create, then update, then select a package. */
export function fixOrderOfRegistrationSteps(json: unknown): Fields {
  const configuration = fieldsOf(json);
  const listed = recordsOf(configuration.steps);
  // With select, update, external create and a second update listed, the result is external
  // create, the first update, select. Steps with other actions are dropped, and a kind that isn't
  // listed leaves no gap.
  const steps = compactMap(STEP_ORDER, (actions) => listed.find(({ action }) => actions.includes(action)));
  return { ...configuration, steps };
}

export function registrationConfigurationFromJson(json: unknown): RegistrationConfiguration {
  const configuration = fieldsOf(json);
  // Steps with an unknown action are dropped before the checks, so a list of nothing else is
  // refused as having no step.
  const steps = compactMap(recordsOf(configuration.steps), stepFromJson);
  if (steps.length === 0) throw improper('Configuration does not contain any step');
  if (!CREATING_ACTIONS.includes(steps[0]?.action)) throw improper('First step is not a create account step');
  return {
    steps,
    autoActivationEnabled: Boolean(configuration.autoActivationEnabled),
    emailAsUsername: Boolean(configuration.emailAsUsername),
  };
}

function stepFromJson(step: Fields): RegistrationStep | undefined {
  const { action } = step;
  if (action === CreateAccount || action === UpdateAccount) return parseStepWithSubSteps(action, step.subSteps);
  if (action === ExternalCreateAccount) return parseExternalCreateAccountStep(step);
  return action === SelectPackage ? { action } : undefined;
}

function parseStepWithSubSteps(action: typeof CreateAccount | typeof UpdateAccount, json: unknown): RegistrationStep {
  const listed = recordsOf(json);
  // Counted before the sub steps without fields are filtered out below.
  if (listed.length === 0) throw improper(`Step ${action} does not have sub steps`);
  const subSteps = listed.map(({ id, fields }) => ({ id: idOf(id), fields: recordsOf(fields).map(fieldFromJson) }));
  return { action, subSteps: subSteps.filter(({ fields }) => fields.length > 0) };
}

function parseExternalCreateAccountStep(step: Fields): RegistrationStep {
  const externalRegistration = fieldsOf(step.externalRegistration);
  const addresses = Object.entries(fieldsOf(externalRegistration.url)).map(([platform, url]) => [
    platform,
    textOf(url),
  ]);
  // The empty default comes first so that a given one replaces it. If it is still empty, the step
  // is refused, whatever other platforms have an address.
  const url = { default: '', ...Object.fromEntries(addresses) };
  if (!url.default) throw improper('External create account step does not have default URL');
  return { action: ExternalCreateAccount, externalRegistration: { ...externalRegistration, url } };
}

/** What the client doesn't read stays in the record. */
function fieldFromJson(field: Fields): RegistrationField {
  // Only max is converted to a number; the other rules pass through as given. In the result below
  // the raw field is spread first, so that the values read from it win.
  const { max, ...rules } = fieldsOf(field.validation);
  return {
    ...field,
    code: textOf(field.code),
    group: textOf(field.group),
    type: textOf(field.type),
    required: Boolean(field.required),
    validation: { ...rules, max: asNumber(max) },
    tmId: textOf(field.tmId),
  };
}

function improper(message: string): MWError {
  return new MWError(MWErrorType.ImproperConfiguration, message);
}
