/*
 * Runs a three-step form: two required texts, then a switch with a slow submit, then a result.
 * `useFormSteps` gets the steps and the shared `data` object and gives back the current index and
 * content, which `FormPage` frames together with the progress. The entries live in `data`, outside
 * React state, and `submit` reads them from there.
 */
import { useLazyValue } from '../../../ui/foundation/hooks/useLazyValue';
import type { FormField, FormValue } from '../../../ui/frame/form/fields/FormField';
import { isEmptyValue, RefusedEntriesError } from '../../../ui/frame/form/fields/rules';
import { FieldsStep } from '../../../ui/frame/form/steps/FieldsStep';
import { FormPage } from '../../../ui/frame/form/steps/FormPage';
import type { FormStep, StepFrame } from '../../../ui/frame/form/steps/FormStep';
import { useFormSteps } from '../../../ui/frame/form/steps/useFormSteps';
import { ProgressTracker } from '../../../ui/kit/controls/ProgressTracker';
import { StageResult } from '../../../ui/kit/controls/StageResult';
import { action } from '../actionLog';
import { defineStories } from '../defineStories';

const required = (dataKey: string, title: string): FormField => ({
  dataKey,
  title,
  required: true,
  // Takes its own value out of all the entries by the computed key: for `city` it reads the
  // property `city` and answers "City: still empty", or undefined when there is nothing to object
  // to.
  validator: ({ [dataKey]: value }) => (isEmptyValue(value) ? `${title}: still empty` : undefined),
});

/** Sends nothing before its last step, which refuses the name "Sam": that leads back to the first. */
function Form({ initialStep }: { readonly initialStep: number }) {
  // One object for the life of the form. `submit` reads `data.name` from it, so entries have to be
  // written into this very object and not into a copy.
  const data = useLazyValue((): Record<string, FormValue> => ({}));
  // Waits a second, then either refuses or succeeds. The key in the error must match a field's
  // `dataKey`, here `name`. The comparison is exact, so "sam" passes.
  const submit = async () => {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    if (data.name === 'Sam') throw new RefusedEntriesError({ name: 'This name is taken' });
    return true;
  };
  const render = (frame: StepFrame) => <FieldsStep {...frame} />;
  const steps: FormStep[] = [
    { fields: [required('name', 'Name'), required('city', 'City')], render },
    { fields: [{ dataKey: 'children', title: 'Children watch, too', isSwitch: true }], submit, render },
    { back: 'nowhere', render: () => <StageResult title="All set" message="Your details are stored" /> },
  ];
  const { stepIndex, content } = useFormSteps({
    steps,
    data,
    initialStep,
    onLeave: action('onLeave'),
    onFailure: action('onFailure'),
  });
  const progress = <ProgressTracker currentStep={stepIndex} numberOfSteps={steps.length} />;
  return (
    <FormPage title="Your details" stepIndex={stepIndex} progress={progress}>
      {content}
    </FormPage>
  );
}

/**
 * "Second step" starts at index 1 with no name entered, and `submit` doesn't object to that.
 */
export default defineStories({
  component: Form,
  args: { initialStep: 0 },
  stories: { Default: {}, 'Second step': { initialStep: 1 } },
});
